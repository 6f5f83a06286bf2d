# Language, warnings, sanitizers, and what keeps builds quick.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
# CMake finds out once what the compiler is. When that went wrong, it leaves out -std=c++20 and says nothing.
if(NOT CMAKE_CXX_STANDARD_DEFAULT)
  message(FATAL_ERROR "CMake doesn't know this compiler. Delete ${PROJECT_BINARY_DIR} and build again.")
endif()
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
set(CMAKE_CXX_FLAGS_DEBUG "-D_GLIBCXX_ASSERTIONS")

# Designated initialisers leave fields at their defaults on purpose.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wnon-virtual-dtor -fno-math-errno)
add_compile_options($<$<CONFIG:Debug>:-Werror>)
# The standard library's own stable_sort calls a function that it has deprecated.
add_compile_options(-Wno-deprecated-declarations)

# Source paths order types and hooks, so they must not depend on where the checkout lies.
add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/=)

if(MINE_SANITIZE)
  add_compile_options(-g1 -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  # Checks of each pointer that is followed made two fifths of a program, and the address sanitizer reports a null one.
  add_compile_options(-fno-sanitize=null,alignment,object-size)
  # Checks as calls rather than inline: much less code to compile.
  add_compile_options(-fsanitize-address-outline-instrumentation)
  # At a fixed address there is nothing to relocate, which was a third of the time that a program took to start.
  add_link_options(-fsanitize=address,undefined -no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  cmake_path(RELATIVE_PATH PROJECT_SOURCE_DIR BASE_DIRECTORY ${PROJECT_BINARY_DIR} OUTPUT_VARIABLE relative_root)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/cached ${PROJECT_SOURCE_DIR} ${relative_root})
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
