using System.Globalization;

namespace Quorvane.Game;

/// <summary>A player's standing in a challenge.</summary>
public class UserChallengeLadder : QVObject
{
    /// <summary>The score of a player who hasn't fought yet.</summary>
    public const int NoScore = -1;

    public int UserChallengeLadderId { get; set; }
    public int UserId { get; set; }
    public int ChallengeDesignId { get; set; }
    /// <summary>In steps of the battle, 40 a second.</summary>
    public int TimeTaken { get; set; }
    public double RemainingShipHp { get; set; }
    public int BattleId { get; set; }
    public OutcomeType OutcomeType { get; set; } = OutcomeType.Waiting;
    public double Score { get; set; }
    public int NumberOfAttempts { get; set; }
    public string Username { get; set; } = "";
    public string RewardString { get; set; } = "";
    public DateTime CompleteDate { get; set; } = new(2000, 1, 1);
    public DateTime SyncClientCheckDate { get; set; } = new(2000, 1, 1);
    public DateTime RewardDate { get; set; } = new(2000, 1, 1);

    public ChallengeDesign? ChallengeDesign => Designs.Find<ChallengeDesign>(ChallengeDesignId);
    /// <summary>The score that is shown: before the first fight, the one with which the challenge begins.</summary>
    public double DisplayedScore => Score >= 0 ? Score : ChallengeDesign?.BaseScore ?? 0;

    public string DisplayedScoreString => ChallengeDesign?.ObjectiveArgument switch
    {
        "BattleFrames" => SharedManager.ConvertFramesToTimeString((int)DisplayedScore),
        "BattleTime" => SharedManager.ConvertTimeToString((int)DisplayedScore),
        _ => DisplayedScore.ToString(CultureInfo.InvariantCulture),
    };
}
