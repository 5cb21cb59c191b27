namespace Quorvane.Game;

/// <summary>What the player presses on the way to a goal.</summary>
public enum GuideEvent
{
    None, ShopButtonClicked, ShopRoomCategoryClicked, ShopCrewCategoryClicked, ShopShipCategoryClicked, ShopItemClicked,
    ShopItemBuyButtonClicked, LadderButtonClicked, AchievementGuideButtonClicked, RoomSelected, CrewSelected,
    ProfileButtonClicked, ProfileUpgradeButtonClicked, ShopUpgradeButtonClicked, End, MissionButtonClicked,
    PVPButtonClicked, LadderAchievementButtonClicked,
}
