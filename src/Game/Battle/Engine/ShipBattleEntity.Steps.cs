namespace Quorvane.Game;

/// <summary>The ship's own turn.</summary>
public partial class ShipBattleEntity
{
    /// <summary>So far it rises and sinks, half as much above where it rests.</summary>
    public const double Drift = 15;

    /// <summary>The height at which it rests.</summary>
    private double oriY;

    /// <summary>Above where it rests.</summary>
    public double Risen => Position.y - oriY;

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
        var swing = BattleMath.Sin(Frames.currentFrame / 100.0);
        Position.y = oriY + Drift * (isDefendingShip ? 0.5 - swing : swing + 0.5);
        Object.LocalPosition = new((float)Position.x, (float)Position.y, Object.Depth);
        FadeShieldHit();
    }
}
