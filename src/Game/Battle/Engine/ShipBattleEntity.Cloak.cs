using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The ship's cloak, and its defences that slow boarders down.</summary>
public partial class ShipBattleEntity
{
    private const int FadeFrames = 20;

    private int cloakFadeProgress;

    [NotState] private CloakEntity? cloakEntity;

    /// <summary>Frames for which the ship stays cloaked.</summary>
    public int CloakingFrame
    {
        get;
        set
        {
            if (field == 0 && value >= 1) PlayCloakSound("CloakingRiser.ogg");
            else if (field != 0 && value == 0) PlayCloakSound("Cloaking.ogg");
            field = Math.Max(0, value);
        }
    }

    public bool Cloaking => CloakingFrame > 0;

    /// <summary>A factor for the walking speed of boarders.</summary>
    public double EnemyCrewMoveSpeedModifier { get; private set; } = 1;

    /// <summary>
    /// Adds up the rooms that slow boarders down. These rooms call it when their power or crew changes, when they are
    /// destroyed, and before an EMP stops them.
    /// </summary>
    public void RecalculateEnemyMoveSpeedModifier()
    {
        double sum = 0;
        foreach (var room in GetRoomEntitiesByType(RoomType.Debuffer))
        {
            if (room is DebufferRoomEntity
                {
                    Room.RoomStatus: RoomStatus.Normal,
                    RoomDesign.RoomVariantType: DebufferRoomEntity.SlowingVariant
                } slower)
                sum += slower.DebuffValue;
        }
        EnemyCrewMoveSpeedModifier = (100 - sum) / 100;
    }

    /// <summary>
    /// Shows the cloak as it is now. This also runs while frames are skipped, or the ship might stay half hidden.
    /// </summary>
    public void UpdateCloakDisplay()
    {
        if (Frames.isUnseen) return;
        if (!cloakEntity.IsAlive())
        {
            cloakEntity = Object.Add<CloakEntity>();
            cloakEntity.IsOwn = IsSeenAsOwn;
        }
        var rate = cloakFadeProgress / (float)FadeFrames;
        if (Cloaking) cloakEntity.EnableCloak(rate);
        else cloakEntity.DisableCloak(rate);
    }

    private void UpdateCloak()
    {
        if (CloakingFrame >= 1) CloakingFrame--;
        if (!Cloaking && cloakFadeProgress == 0) return;
        cloakFadeProgress = Math.Clamp(cloakFadeProgress + (Cloaking ? 1 : -1), 0, FadeFrames);
        UpdateCloakDisplay();
    }

    private void PlayCloakSound(string key)
    {
        if (!Frames.frameSkipping) SoundManager.Instance.PlaySound(key, Object.Position, isGlobal: false);
    }
}
