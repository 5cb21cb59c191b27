/*
 * Fills one row of the log with a frame, an icon and a text. AnnouncementsMenuPanel makes a new
 * row for each piece of news and calls one of the public methods on it. They all end in the
 * private Show, some by way of ShowNamed. Where the picture comes from a design instead of a key,
 * the icon is set after Show.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One line of the captain's log.</summary>
public sealed class AnnouncementsMenuNewsLog : Component
{
    public Image icon = null!;
    public Label text = null!;

    public void ShowTournamentCalender((string Frame, string Text) news) => Show("NewsTourIcon", news.Text, news.Frame);
    public void ShowBattlePassCalender((string Frame, string Text) news) => Show("NewsBPIcon", news.Text, news.Frame);

    /// <summary>
    /// The icon is found by id, not by key, so Show gets no sprite and leaves the icon alone until
    /// the last line sets it.
    /// </summary>
    public void ShowGlobalSituation(SituationDesign situation)
    {
        var name = $"<color=yellow>{situation.SituationName.Translate()}</color>";
        Show(sprite: null, $"{name}\n{situation.SituationDescription.Translate()}");
        icon.SetImageSprite(Designs.Find<SpriteDesign>(situation.IconSpriteId));
    }

    public void ShowNewShip(ShipDesign ship) =>
        ShowNamed(ship.LogoSprite, "Your {0}'s upgrade has been completed!", ship.ShipDesignName);
    public void ShowResearch(ResearchDesign research) =>
        ShowNamed(research.Sprite, "You have successfully completed research of {0}!", research.ResearchName);
    /// <summary>
    /// A count of 1 takes the first sentence, and any other number the second. The log skips this
    /// row when the count is 0.
    /// </summary>
    public void ShowNewPlayers() =>
        Show("newMenuCharacterButtonIcon", AnnouncementsMenuPanel.Count(SettingsManager.Instance.settings.NewUserCount,
            "{0} new rookie has joined the galaxy today.", "{0} new rookies have joined the galaxy today."));
    public void ShowTrainingLogs() => Show("SummaryIcon_Training", AnnouncementsMenuPanel.TrainingNews);
    public void ShowMarketLogs() => Show("SummaryIcon_Market", AnnouncementsMenuPanel.MarketNews);
    public void ShowMiningLogs() => Show("SummaryIcon_Mine", AnnouncementsMenuPanel.MiningNews);

    /// <summary>
    /// The line stays empty because the PlayerRank added to the label's object takes over from
    /// here. Call it once per row, since it adds a component.
    /// </summary>
    public void ShowRankings()
    {
        Show("trophyIcon", line: "");
        text.Object.Add<PlayerRank>();
    }

    private void ShowNamed(SpriteDesign? sprite, string sentence, string name)
    {
        Show(sprite: null, sentence.Filled($"<color=yellow>{name}</color>"));
        icon.SetImageSprite(sprite);
    }

    /// <summary>
    /// A null sprite leaves the icon untouched, so the caller has to set it. The calendar rows
    /// bring their own frame key, and the others take the default. The frame is the Image on the
    /// row's own object, which must have one.
    /// </summary>
    private void Show(string? sprite, string line, string frameKey = "NewsFrame01")
    {
        Get<Image>()!.SetImageSprite(SpriteDesign.ByKey(frameKey), nativeSize: false, ImageKind.Sliced);
        if (sprite != null) icon.SetImageSprite(SpriteDesign.ByKey(sprite));
        text.Text = line;
    }
}
