namespace Quorvane.Game;

/// <summary>The steps of one guide.</summary>
public sealed class GuideHandler(GuideType type)
{
    private readonly GuideEvent[] _guideEvents = type switch
    {
        GuideType.BuyRoom =>
        [
            GuideEvent.ShopButtonClicked, GuideEvent.ShopRoomCategoryClicked, GuideEvent.ShopItemClicked,
            GuideEvent.ShopItemBuyButtonClicked
        ],
        GuideType.BuyCharacter =>
        [
            GuideEvent.ShopButtonClicked, GuideEvent.ShopCrewCategoryClicked, GuideEvent.ShopItemClicked,
            GuideEvent.ShopItemBuyButtonClicked
        ],
        GuideType.UpgradeRoom =>
        [
            GuideEvent.RoomSelected, GuideEvent.ProfileButtonClicked, GuideEvent.ProfileUpgradeButtonClicked,
            GuideEvent.ShopUpgradeButtonClicked
        ],
        GuideType.UpgradeCharacter =>
            [GuideEvent.CrewSelected, GuideEvent.ProfileButtonClicked, GuideEvent.ProfileUpgradeButtonClicked],
        GuideType.BuyShip =>
            [GuideEvent.ShopButtonClicked, GuideEvent.ShopShipCategoryClicked, GuideEvent.ShopUpgradeButtonClicked],
        GuideType.PVP => [GuideEvent.MissionButtonClicked, GuideEvent.PVPButtonClicked],
        GuideType.StartGuide =>
        [
            GuideEvent.LadderButtonClicked, GuideEvent.LadderAchievementButtonClicked,
            GuideEvent.AchievementGuideButtonClicked
        ],
        _ => [],
    };

    /// <summary>The step to which the guide leads; none before it begins.</summary>
    private GuideEvent lastGuideEvent = GuideEvent.None;

    public GuideType GuideType { get; } = type;

    /// <summary>
    /// What comes after a step; after None, the first one. A step with a lower number than the one to which the guide
    /// leads counts as over, and changes nothing.
    /// </summary>
    public GuideEvent GetNextEvent(GuideEvent guideEvent)
    {
        if (_guideEvents.Length == 0) return GuideEvent.End;
        if (guideEvent < lastGuideEvent) return lastGuideEvent;
        var done = Array.IndexOf(_guideEvents, guideEvent);
        var isForeign = done < 0 && guideEvent != GuideEvent.None;
        if (isForeign || done == _guideEvents.Length - 1) return GuideEvent.End;
        lastGuideEvent = _guideEvents[done + 1];
        return lastGuideEvent;
    }
}
