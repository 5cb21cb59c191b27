/*
 * Fires a station's weapons at the attacking ship, each whenever its own reload time has passed.
 * RunNextFrame compares the current frame with the list of last shots, which runs parallel to
 * stationRoomDesigns. InitializeRooms must therefore run after the designs are set and before the
 * first frame, and again if their number changes.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The station that fights on the defender's side, each weapon on its own schedule.</summary>
public partial class StationEntity : GameEntity, BattleEntityInterface
{
    private readonly List<int> stationRoomLastActionFrame = [];

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public bool InBattle { get; set; }
    public int PauseCount { get; set; }
    public int InvulnerableCount { get; set; }

    public ShipDesign? stationShipDesign { get; set; }

    /// <summary>The station's weapons.</summary>
    [NotState] public List<RoomDesign> stationRoomDesigns { get; set; } = [];

    public void InitializeRooms()
    {
        stationRoomLastActionFrame.Clear();
        // Counting starts at frame 0, so a ReloadTime of 120 fires at frames 120, 240 and so on.
        foreach (var _ in stationRoomDesigns) stationRoomLastActionFrame.Add(0);
    }

    public void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (PauseCount > 0) PauseCount--;
    }

    public void RunNextFrame()
    {
        var now = Frames.currentFrame;
        for (var i = 0; i < stationRoomDesigns.Count; i++)
        {
            // The match is exact, so this must run in every frame: a weapon whose due frame is
            // passed over would not come due again.
            if (now != stationRoomLastActionFrame[i] + stationRoomDesigns[i].ReloadTime) continue;
            FireMissile(stationRoomDesigns[i]);
            stationRoomLastActionFrame[i] = now;
        }
    }

    public void FireMissile(RoomDesign roomDesign)
    {
        if (roomDesign.MissileDesign is { Metadata: not { DisableFiring: true } } missile)
            BattleController.Instance!.effects.AttackFromStationWithMissile(this,
                Frames.attackingShipEntity, missile);
    }

    public void ShowShipNew(bool animateScale, float scaleTime)
    {
        Object.GetOrAdd<OpacityGroup>().FadeTo(alpha: 1, seconds: 1);
        if (!animateScale) return;
        // Kept before the scale is zeroed, as it is the size to grow back to.
        var scale = Object.LocalScale;
        Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(scale, scaleTime).With(Ease.Linear);
    }
}
