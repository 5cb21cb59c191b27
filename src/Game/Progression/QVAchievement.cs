namespace Quorvane.Game;

/// <summary>The player's progress with one step of an achievement. It is found by the design of the step.</summary>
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

    /// <summary>Whether the achievement is reached, and its reward not collected yet.</summary>
    public bool IsCollectable => !Collected && IsReached;
}
