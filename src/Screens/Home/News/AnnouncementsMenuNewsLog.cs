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
    public void ShowNewPlayers() =>
        ShowCount("newMenuCharacterButtonIcon", SettingsManager.Instance.settings.NewUserCount,
            "{0} new rookie has joined the galaxy today.", "{0} new rookies have joined the galaxy today.");
    public void ShowTrainingLogs() =>
        ShowCount("SummaryIcon_Training", AnnouncementsMenuPanel.totalTrainingCompletedCrews,
            "{0} crew member has finished training.", "{0} crews have finished training.");
    public void ShowMarketLogs() =>
        ShowCount("SummaryIcon_Market", AnnouncementsMenuPanel.totalSoldItems,
            "{0} item successfully sold on the market.", "{0} items successfully sold on the market.");
    public void ShowMiningLogs() =>
        ShowCount("SummaryIcon_Mine", AnnouncementsMenuPanel.totalMiningDronesCompleted,
            "{0} Mining Drone ready for collection.", "{0} Mining Drones ready for collection.");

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

    private void ShowCount(string sprite, int count, string one, string several) =>
        Show(sprite, (count == 1 ? one : several).Filled($"<color=yellow>{count}</color>"));

    private void Show(string? sprite, string line, string frameKey = "NewsFrame01")
    {
        Get<Image>()!.SetImageSprite(SpriteDesign.ByKey(frameKey), nativeSize: false, ImageKind.Sliced);
        if (sprite != null) icon.SetImageSprite(SpriteDesign.ByKey(sprite));
        text.Text = line;
    }
}
