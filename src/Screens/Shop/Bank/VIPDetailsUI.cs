/*
 * Lists the benefits of membership as rows, each with an icon and a coloured title, and explains a
 * row in an alert. The texts come from one fixed table; PopulateSubscriptionRewards turns each
 * entry into a SubscriptionReward made from the template. The row keeps its description until
 * ShowInfo needs it. This is display only: the figures are plain text and nothing here grants a
 * benefit.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What members have.</summary>
public sealed class VIPDetailsUI : Component
{
    /// <summary>
    /// The rows appear in the order of this table. Each prefix opens one colour tag and leaves it
    /// open, because PopulateSubscriptionRewards adds the closing tag after the title; a new entry
    /// without the opening tag would leave a stray "&lt;/color&gt;". Titles and descriptions are
    /// passed to Translate as written here, so rewording one changes the text that is looked up.
    /// </summary>
    private static readonly (string Icon, string Prefix, string Title, string Description)[] Benefits =
    [
        ("BoostItemsIcon_small", "+50% <color=lime>", "Mission Rewards",
            "You will gain an additional 50% bonus to all mission and battle rewards."),
        ("Training_XP_icon", "+50% <color=lime>", "Xp",
            "You will gain an additional 50% bonus to exp gains from all missions and battles."),
        ("ItemPIcon_ScratchTicket", "<color=lime>1x ", "Daily Scratchies",
            "You will gain 1 free Scratchy from the merchant dropship daily."),
        ("newsNotificationExclamationMark", "<color=lime>", "Expanded Storyline",
            "You will gain access to additional mission content on the Galaxy Map."),
        ("ConstellationBadge", "<color=lime>", "Text Color Support",
            "You will gain the ability to use color codes for most text input, including chat and crew names."),
        ("Icon_ShipRepair", "1x <color=lime>", "Daily Free Ship Repair",
            "You can restore your ship to full HP for free once per day."),
        ("Icon_Tax", "5% <color=lime>", "Market Tax Reduction",
            "Market Tax for all item sales will be reduced 20% to 15%."),
        ("Icon_MarketSlot", "1x <color=lime>", "Extra Market Sale Slot",
            "You will be able to sell an additional item on the player market."),
        ("donatedIcon", "1x <color=lime>", "Extra Fleet Crew Donation Slot",
            "You will be able to donate an additional crew to your Fleet."),
        ("MiningDrone_Item", "1x <color=lime>", "Extra Mining Drone",
            "You will be able to gain an additional Mining Drone to obtain rewards from the Galaxy Map."),
        ("Icon_SpiceTradeSlot", "1x <color=lime>", "Extra Spice Trader Heroic Slot",
            "You will gain access to an additional Heroic tier item sale from all Spice Traders."),
        ("Icon_DailyTask", "1x <color=lime>", "Extra Daily Objective",
            "You will gain access to an additional Daily Objective to earn rewards from."),
        ("ShipLayout_ResearchIcon", "1x <color=lime>", "Extra Ship Layout Slot",
            "You will gain access to an additional Ship Layout slot to save ship configuration on."),
        ("Icon_SkipAd", "<color=lime>", "Skip All Ads",
            "You will gain rewards from all Ad features without having to watch an ad."),
    ];

    public SceneObject rewardsList = null!;
    public Template subscriptionReward = null!;

    protected override void OnCreated() => PopulateSubscriptionRewards();

    public void PopulateSubscriptionRewards()
    {
        // Old rows go first, so calling this again replaces the list and doesn't double it.
        rewardsList.DestroyChildren();
        foreach (var (icon, prefix, title, description) in Benefits)
        {
            // "Xp" is an abbreviation, but other places write it as a word, and so do the translations.
            var name = title == "Xp" ? title.Translate().Capitals() : title.Translate();
            // The first entry becomes "+50% <color=lime>Mission Rewards</color>", with the number
            // outside the colour. The prefix "<color=lime>1x " puts the number inside it.
            subscriptionReward.Make<SubscriptionReward>(rewardsList).UpdateSubscriptionReward(SpriteDesign.ByKey(icon),
                $"{prefix}{name}</color>", description.Translate());
        }
    }
}

/// <summary>One thing that members have; a tap explains it.</summary>
public sealed class SubscriptionReward : Component
{
    public Image rewardIcon = null!;
    public Label rewardText = null!;

    /// <summary>
    /// Set by UpdateSubscriptionReward, and empty until then, so a row has to be filled before
    /// ShowInfo has anything to explain.
    /// </summary>
    private string infoString = "";

    public void UpdateSubscriptionReward(SpriteDesign? sprite, string rewardString, string description)
    {
        rewardIcon.SetImageSprite(sprite);
        rewardText.Text = rewardString;
        infoString = description;
    }

    private void ShowInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The alert's title is the label's text with its prefix and colour tags, exactly as the
        // row shows it.
        AlertController.ShowAlert(rewardText.Text, infoString);
    }
}
