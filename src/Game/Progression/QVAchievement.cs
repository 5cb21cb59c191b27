namespace Quorvane.Game;

/// <summary>How far the player is with one step of an achievement; found by the design of the step.</summary>
[XmlName("Achievement")]
public sealed class QVAchievement : QVObject
{
    public int AchievementId { get; set; }
    public int AchievementDesignId { get; set; }
    public bool Collected { get; set; }
    public int MaxTrophy { get; set; }
    public int ProgressValue { get; set; }
    public int UserId { get; set; }

    public AchievementDesign? AchievementDesign => Designs.Find<AchievementDesign>(AchievementDesignId);
    public bool IsReached => AchievementDesign is { } design && ProgressValue >= design.Goal;

    /// <summary>Reached, and its reward still waits.</summary>
    public bool IsCollectable => !Collected && IsReached;
}
