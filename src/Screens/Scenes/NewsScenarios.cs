/*
 * Sets up the tournament news scene with made-up messages, one for a reward and one for a
 * qualification. Open hands the message to the message manager before it makes the scene's
 * controller on the canvas, and each subclass supplies only the message.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A news scene with one message to show.</summary>
public abstract class NewsScenario : Scenario
{
    public override int Frames => 200;

    /// <summary>
    /// Every read builds a new message, so Open reads it just once.
    /// </summary>
    protected abstract QVMessage Message { get; }

    public override void Open(SceneObject canvas)
    {
        MessageManager.Instance.AddNewMessage(Message, isPusher: false);
        Templates.Current.Get("Scenes/TournamentRewardScene").Make<TournamentRewardSceneController>(canvas)
            .Object.Fill();
    }
}

public sealed class TournamentWon : NewsScenario
{
    protected override QVMessage Message => new()
    {
        MessageId = 1, MessageType = MessageType.Tournament, ActivityType = ActivityType.Reward,
        MessageString = "Your fleet came 5th in the Nova Division.",
        Argument = """{"divisionDesignId":"1","rank":"5"}""", ActivityArgument = "vorazir:200|gas:1200|item:70x3",
    };
}

public sealed class TournamentQualified : NewsScenario
{
    /// <summary>
    /// The division id is a bare number here and a quoted string in TournamentWon.
    /// </summary>
    protected override QVMessage Message => new()
    {
        MessageId = 1, MessageType = MessageType.Tournament, ActivityType = ActivityType.AllianceQualified,
        MessageString = "Your fleet fights in the Comet Division!",
        Argument = """{"divisionDesignId":2}""", MessageDate = SharedManager.CurrentTime(),
    };
}
