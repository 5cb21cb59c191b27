namespace Quorvane.Game;

public partial class QVMissionEvent
{
    private Meaning<List<QVResourceGroup>> rewards, costs;
    private Meaning<List<QVRequirementSet>> requirements;

    public List<string> StartDescriptionTexts => Lines(StartDescription);
    public List<string> EndDescriptionTexts => Lines(EndDescription);
    public List<QVResourceGroup> RewardItems => rewards.Of(RewardString, RewardText.Read)!;
    public List<QVResourceGroup> CostItems => costs.Of(CostString, RewardText.Read)!;
    public List<QVRequirementSet> RequirementSets => requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;

    /// <summary>What choosing it costs: of several costs the last holds, for the button, the game and the server.</summary>
    public QVResourceGroup? Price => CostItems.LastOrDefault();

    /// <summary>Offered, but can't be chosen.</summary>
    public bool ShowIfRequirementNotMet => (Flags & (int)MissionEventFlag.ShowOptionIfRequirementNotMet) != 0;

    public MissionDesign? MissionDesign => Designs.Find<MissionDesign>(MissionDesignId);
    public QVBackground? BackgroundDesign => BackgroundDesignId == 0 ? null : Designs.Find<QVBackground>(BackgroundDesignId);
    public QVAnimation? StartAnimation => Designs.Find<QVAnimation>(StartAnimationId);
    public QVAnimation? EndAnimation => Designs.Find<QVAnimation>(EndAnimationId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);

    private static List<string> Lines(string text) => text.Length == 0 ? [] : [.. text.Split('|')];
}
