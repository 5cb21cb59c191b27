namespace Quorvane.Game;

/// <summary>One turn of a ship.</summary>
public partial class ShipBattleEntity
{
    /// <summary>
    /// How far the ship rises above and sinks below its middle height, which is half this distance above its resting
    /// place.
    /// </summary>
    public const double Drift = 15;

    /// <summary>The height of the ship's resting place.</summary>
    private double oriY;

    /// <summary>The height at which the ship is drawn, above its resting place.</summary>
    public float Risen => Object.LocalPosition.Y - (float)oriY + (IsWaiting ? Object.DrawOffset.Place.Y : 0);

    /// <summary>Before the first step the ship is drawn where that step will put it, or it would jump.</summary>
    private bool IsWaiting => Frames.currentFrame == 1;

    private double Rise
    {
        get
        {
            var swing = BattleMath.Sin(Frames.currentFrame / 100.0);
            return Drift * (isDefendingShip ? 0.5 - swing : swing + 0.5);
        }
    }

    public void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        DecayEvasion();
        if (PauseCount > 0) PauseCount--;
    }

    public void RunNextFrame()
    {
        for (var i = 0; i < Commands.Count; i++)
        {
            if (Commands[i].Frame == Frames.currentFrame) RunCommand(Commands[i]);
        }
        RunActions();
        UpdateCloak();
    }

    public void RunCommand(QVCommand command)
    {
        if (command.CommandType == BattleCommandType.Escape) Frames.Ending.AbortMission();
    }

    public void RunActions()
    {
        Position.y = oriY + Rise;
        Object.LocalPosition = new((float)Position.x, (float)Position.y, Object.Depth);
        if (IsWaiting)
        {
            Object.DrawOffset.Place = default;
            Appear();
        }
        FadeShieldHit();
    }
}
