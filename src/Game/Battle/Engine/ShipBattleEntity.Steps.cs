namespace Quorvane.Game;

/// <summary>The ship's own turn.</summary>
public partial class ShipBattleEntity
{
    /// <summary>So far it rises and sinks, half as much above where it rests.</summary>
    public const double Drift = 15;

    /// <summary>The height at which it rests.</summary>
    private double oriY;

    /// <summary>Above where it rests, as it is seen.</summary>
    public float Risen => Object.LocalPosition.Y - (float)oriY + (IsWaiting ? Object.DrawOffset.Place.Y : 0);

    /// <summary>Until the first step it is drawn where that will put it, or it would hop.</summary>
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
        if (command.CommandType == BattleCommandType.Escape) Frames.AbortMission();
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
