namespace Quorvane.Game;

/// <summary>What the values of a mission's step mean: its lines, price, rewards and pictures.</summary>
public partial class QVMissionEvent
{
    private Meaning<List<QVResourceGroup>> rewards, costs;
    private Meaning<List<QVRequirementSet>> requirements;

    public List<string> StartDescriptionTexts => Lines(StartDescription);
    public List<string> EndDescriptionTexts => Lines(EndDescription);
    public List<QVResourceGroup> RewardItems => rewards.Of(RewardString, RewardText.Read)!;
    public List<QVResourceGroup> CostItems => costs.Of(CostString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>
    /// The price of this choice. If there are several, the last one holds for the button, the game and the server.
    /// </summary>
    public QVResourceGroup? Price => CostItems.LastOrDefault();

    /// <summary>Whether the choice is shown even if the player can't choose it.</summary>
    public bool ShowIfRequirementNotMet => (Flags & (int)MissionEventFlag.ShowOptionIfRequirementNotMet) != 0;

    public MissionDesign? MissionDesign => Designs.Find<MissionDesign>(MissionDesignId);
    public QVBackground? BackgroundDesign =>
        BackgroundDesignId == 0 ? null : Designs.Find<QVBackground>(BackgroundDesignId);
    public QVAnimation? StartAnimation => Designs.Find<QVAnimation>(StartAnimationId);
    public QVAnimation? EndAnimation => Designs.Find<QVAnimation>(EndAnimationId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);

    private static List<string> Lines(string text) => text.Length == 0 ? [] : [.. text.Split('|')];
}
