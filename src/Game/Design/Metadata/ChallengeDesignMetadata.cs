namespace Quorvane.Game;

public partial class ChallengeDesignMetadata : QVJsonObject
{
    /// <summary>The lowest ship level that sees the challenge.</summary>
    public int MinDisplayLevel { get; set; }
}
