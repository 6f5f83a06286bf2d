// The ids of the conditions. The files in assets/conditions/ say what each is made of and what it is for.
#pragma once

#include <string_view>

namespace Zorv::Conditions::ConditionIdConstants {

// Gives code one compile-time name for each condition id, spelled the same as its text, and
// gathers them all in an array. ConditionManager finds a condition by comparing this text with the
// id that the condition data carries, so the two must agree to the letter. A mistyped constant
// stops the build, but a text that no condition carries does not: IsConditionEnabled then answers
// false, and a subscription throws once the manager is initialised. WriteConditions walks the
// array to author every id for tests.
inline constexpr std::string_view AdsEnabled = "AdsEnabled";
// Held apart from AdsEnabled: each id has its own condition with its own cached value, and the
// manager does not derive one from the other.
inline constexpr std::string_view AdvertsRemoved = "AdvertsRemoved";
// To rename an id, change the condition data along with the text on the right. The build cannot
// tell when only one of them changes, and a check through IsConditionEnabled would simply read as
// off.
inline constexpr std::string_view ArtifactsEnabled = "ArtifactsEnabled";
inline constexpr std::string_view CanShowNotificationPrompt = "CanShowNotificationPrompt";
inline constexpr std::string_view CanShowQuillbrookReferralLink = "CanShowQuillbrookReferralLink";
inline constexpr std::string_view CanWithdrawSats = "CanWithdrawSats";
inline constexpr std::string_view ChecklistEventShowNotification = "ChecklistEventShowNotification";
// Each of these views points at a literal that lives as long as the program, so it can be kept
// without copying the text. An id built at run time has no such guarantee; the manager takes both
// kinds and makes a copy before it defers a change.
inline constexpr std::string_view ChecklistUnlocked = "ChecklistUnlocked";
inline constexpr std::string_view CosmeticPurchasesEnabled = "CosmeticPurchasesEnabled";
inline constexpr std::string_view CosmeticsEnabled = "CosmeticsEnabled";
inline constexpr std::string_view CosmeticsRepositionUpgradeAll = "CosmeticsRepositionUpgradeAll";
inline constexpr std::string_view CrappyDevice = "CrappyDevice";
inline constexpr std::string_view CrystalCavernsEventRewardsReady = "CrystalCavernsEventRewardsReady";
inline constexpr std::string_view DailyTasksActive = "DailyTasksActive";
inline constexpr std::string_view EarningHubCanInitialize = "EarningHubCanInitialize";
// Answered separately from EarningHubCanInitialize; a caller that needs both has to ask for both.
inline constexpr std::string_view EarningHubCanShow = "EarningHubCanShow";
inline constexpr std::string_view EmbraceSystemEnabled = "EmbraceSystemEnabled";
inline constexpr std::string_view EventsUnlocked = "EventsUnlocked";
inline constexpr std::string_view GlobalUpgradesEnabled = "GlobalUpgradesEnabled";
inline constexpr std::string_view NorbertAvailable = "NorbertAvailable";
// A text and not a function, despite the form of its name: pass it to
// ConditionManager::IsConditionEnabled to get the answer. It also stands after NorbertAvailable,
// so the list is not in alphabetical order and must not be searched as if it were.
inline constexpr std::string_view IsConnectedToInternet = "IsConnectedToInternet";
inline constexpr std::string_view LeaderboardConnected = "LeaderboardConnected";
inline constexpr std::string_view LeaderboardEnabled = "LeaderboardEnabled";
inline constexpr std::string_view LeftHandEnabled = "LeftHandEnabled";
inline constexpr std::string_view DavizedeEnabled = "DavizedeEnabled";
inline constexpr std::string_view NotificationPermissionRequest = "NotificationPermissionRequest";
// Easily confused with the id above, which has no s after Notification. Mixing up two constants
// compiles and quietly asks another condition.
inline constexpr std::string_view NotificationsPermissionEnabled = "NotificationsPermissionEnabled";
inline constexpr std::string_view OfferCosmetics = "OfferCosmetics";
// The manager's map compares characters by their code, capitals before small letters, so
// OfferCosmeticSet sorts ahead of OfferCosmetics there although it follows it here.
inline constexpr std::string_view OfferCosmeticSet = "OfferCosmeticSet";
inline constexpr std::string_view OfferGemOffer1 = "OfferGemOffer1";
// The number is part of the text and nothing counts the offers: a third one would need a constant,
// an entry in AllValues and a condition of its own.
inline constexpr std::string_view OfferGemOffer2 = "OfferGemOffer2";
// Case counts in the lookup, so the capital S in the middle has to appear in the condition data
// too.
inline constexpr std::string_view OfferReSubscription = "OfferReSubscription";
inline constexpr std::string_view OfferShouldSeeStarterPack = "OfferShouldSeeStarterPack";
inline constexpr std::string_view OfferSpeedBooster = "OfferSpeedBooster";
inline constexpr std::string_view OfferStarterPackCosmetics = "OfferStarterPackCosmetics";
// A shared beginning does not make a family. The manager matches whole ids, so asking for
// "OfferStarterPack" would not reach any of the ids that start with it.
inline constexpr std::string_view OfferStarterPackSubscription = "OfferStarterPackSubscription";
inline constexpr std::string_view OfferStarterPackUseSubscription = "OfferStarterPackUseSubscription";
inline constexpr std::string_view OfferSubscription = "OfferSubscription";
inline constexpr std::string_view OfferSystemEnabled = "OfferSystemEnabled";
inline constexpr std::string_view PetsDisplayStoreSection = "PetsDisplayStoreSection";
inline constexpr std::string_view PetsFirstSlotUnlocked = "PetsFirstSlotUnlocked";
inline constexpr std::string_view PetsMissingEggHatching = "PetsMissingEggHatching";
inline constexpr std::string_view PetsShouldDisplayEggQueue = "PetsShouldDisplayEggQueue";
inline constexpr std::string_view PetSystemEnabled = "PetSystemEnabled";
inline constexpr std::string_view PetTutorialAvailable = "PetTutorialAvailable";
inline constexpr std::string_view PremiumPetSlotUnlocked = "PremiumPetSlotUnlocked";
inline constexpr std::string_view PromptFirstWithdraw = "PromptFirstWithdraw";
inline constexpr std::string_view PromptOpenPetScreen = "PromptOpenPetScreen";
inline constexpr std::string_view QuickBuyArtifactsOffer = "QuickBuyArtifactsOffer";
inline constexpr std::string_view QuickBuyAvailableHelpers = "QuickBuyAvailableHelpers";
inline constexpr std::string_view QuickBuyCosmeticsShowPacks = "QuickBuyCosmeticsShowPacks";
inline constexpr std::string_view QuickBuyCosmeticsShowPass = "QuickBuyCosmeticsShowPass";
inline constexpr std::string_view QuickBuyCosmeticsShowSet = "QuickBuyCosmeticsShowSet";
inline constexpr std::string_view QuickBuyDailyTasksSubscription = "QuickBuyDailyTasksSubscription";
// Not consulted on behalf of the other QuickBuy ids. IsConditionEnabled(QuickBuyShowGift) reads
// that condition's own value; this one matters to it only if its criteria refer to it, so a caller
// that depends on both without such a link checks both.
inline constexpr std::string_view QuickBuyEnabled = "QuickBuyEnabled";
inline constexpr std::string_view QuickBuyGoalsShowBooster = "QuickBuyGoalsShowBooster";
inline constexpr std::string_view QuickBuyGoalsShowGems = "QuickBuyGoalsShowGems";
inline constexpr std::string_view QuickBuyGoalsShowPass = "QuickBuyGoalsShowPass";
inline constexpr std::string_view QuickBuyShowGift = "QuickBuyShowGift";
inline constexpr std::string_view QuickBuyShowUpgrades = "QuickBuyShowUpgrades";
inline constexpr std::string_view SatsBlacklistedLocation = "SatsBlacklistedLocation";
inline constexpr std::string_view SatsSystemEnabled = "SatsSystemEnabled";
inline constexpr std::string_view SatsWithdrawScreenConnectionBlock = "SatsWithdrawScreenConnectionBlock";
// Separate from SubFeature_DoublePacksEnabled below. Each condition raises its own events, so a
// subscriber to one is not told when the other changes.
inline constexpr std::string_view ShouldDoublePacks = "ShouldDoublePacks";
inline constexpr std::string_view SocialHelperEnabled = "SocialHelperEnabled";
// The underscore belongs to the id. Leaving it out gives a different text, which the lookup does
// not match to this condition.
inline constexpr std::string_view SubFeature_DoublePacksEnabled = "SubFeature_DoublePacksEnabled";
// Shares its ending with DavizedeEnabled, yet names a second condition with subscribers of its
// own.
inline constexpr std::string_view SubFeature_DavizedeEnabled = "SubFeature_DavizedeEnabled";
inline constexpr std::string_view SubFeature_RemoveAdsEnabled = "SubFeature_RemoveAdsEnabled";
inline constexpr std::string_view Subscription_FreeTrialAvailable = "Subscription_FreeTrialAvailable";
inline constexpr std::string_view Subscription_IntroOfferAvailable = "Subscription_IntroOfferAvailable";
inline constexpr std::string_view Subscription_Split_Time_Enabled = "Subscription_Split_Time_Enabled";
inline constexpr std::string_view Subscription_Use_Exit_Flow = "Subscription_Use_Exit_Flow";
// A constant added to this list has to be added to AllValues as well, since nothing in the build
// compares the two.
inline constexpr std::string_view UseVariableWithdrawLimits = "UseVariableWithdrawLimits";

// Filled by hand in the order of the constants above, with its length taken from the entries. An
// id left out can still work in the game, where the manager reads the condition data instead, but
// WriteConditions would not author it, and code that subscribes to it in such a test would throw.
// An id entered twice would be authored twice, and the manager lets the later of two conditions
// with one id take the lookup entry.
inline constexpr std::string_view AllValues[] = {AdsEnabled,
                                                 AdvertsRemoved,
                                                 ArtifactsEnabled,
                                                 CanShowNotificationPrompt,
                                                 CanShowQuillbrookReferralLink,
                                                 CanWithdrawSats,
                                                 ChecklistEventShowNotification,
                                                 ChecklistUnlocked,
                                                 CosmeticPurchasesEnabled,
                                                 CosmeticsEnabled,
                                                 CosmeticsRepositionUpgradeAll,
                                                 CrappyDevice,
                                                 CrystalCavernsEventRewardsReady,
                                                 DailyTasksActive,
                                                 EarningHubCanInitialize,
                                                 EarningHubCanShow,
                                                 EmbraceSystemEnabled,
                                                 EventsUnlocked,
                                                 GlobalUpgradesEnabled,
                                                 NorbertAvailable,
                                                 IsConnectedToInternet,
                                                 LeaderboardConnected,
                                                 LeaderboardEnabled,
                                                 LeftHandEnabled,
                                                 DavizedeEnabled,
                                                 NotificationPermissionRequest,
                                                 NotificationsPermissionEnabled,
                                                 OfferCosmetics,
                                                 OfferCosmeticSet,
                                                 OfferGemOffer1,
                                                 OfferGemOffer2,
                                                 OfferReSubscription,
                                                 OfferShouldSeeStarterPack,
                                                 OfferSpeedBooster,
                                                 OfferStarterPackCosmetics,
                                                 OfferStarterPackSubscription,
                                                 OfferStarterPackUseSubscription,
                                                 OfferSubscription,
                                                 OfferSystemEnabled,
                                                 PetsDisplayStoreSection,
                                                 PetsFirstSlotUnlocked,
                                                 PetsMissingEggHatching,
                                                 PetsShouldDisplayEggQueue,
                                                 PetSystemEnabled,
                                                 PetTutorialAvailable,
                                                 PremiumPetSlotUnlocked,
                                                 PromptFirstWithdraw,
                                                 PromptOpenPetScreen,
                                                 QuickBuyArtifactsOffer,
                                                 QuickBuyAvailableHelpers,
                                                 QuickBuyCosmeticsShowPacks,
                                                 QuickBuyCosmeticsShowPass,
                                                 QuickBuyCosmeticsShowSet,
                                                 QuickBuyDailyTasksSubscription,
                                                 QuickBuyEnabled,
                                                 QuickBuyGoalsShowBooster,
                                                 QuickBuyGoalsShowGems,
                                                 QuickBuyGoalsShowPass,
                                                 QuickBuyShowGift,
                                                 QuickBuyShowUpgrades,
                                                 SatsBlacklistedLocation,
                                                 SatsSystemEnabled,
                                                 SatsWithdrawScreenConnectionBlock,
                                                 ShouldDoublePacks,
                                                 SocialHelperEnabled,
                                                 SubFeature_DoublePacksEnabled,
                                                 SubFeature_DavizedeEnabled,
                                                 SubFeature_RemoveAdsEnabled,
                                                 Subscription_FreeTrialAvailable,
                                                 Subscription_IntroOfferAvailable,
                                                 Subscription_Split_Time_Enabled,
                                                 Subscription_Use_Exit_Flow,
                                                 UseVariableWithdrawLimits};

}  // namespace Zorv::Conditions::ConditionIdConstants
