namespace Quorvane.Game.Tests;

/// <summary>Battles as they are seen: 40 steps a second, whatever the frame rate.</summary>
public sealed class GlideTests : FightFixture
{
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void Movement_looks_even_at_any_frame_rate(int pictures)
    {
        Set(static d => d.MissileDesignId,
            new MissileDesign { MissileDesignId = 1, FlightType = FlightType.Linear, Speed = 1 });
        Join(1, Person());
        var tube = Design(RoomType.Missile);
        tube.MissileDesignId = 1;
        Begin(tube, Design(RoomType.Bridge));
        Frames.isUnseen = false;
        var dart = BattleController.Instance!.effects.AttackFromRoomWithMissile((WeaponRoomEntity)Room(1), Room(102),
            Designs.Find<MissileDesign>(1)!, 1, 1, null, 1)!;

        // It has left its muzzle by then.
        Game.Frames(pictures / 2, 1.0 / pictures);
        for (var i = 0; i < pictures; i++)
        {
            var before = dart.Object.Position.X;
            Game.Frame(1.0 / pictures);
            Assert.Equal(BattleFrameController.FRAME_SIZE / (double)pictures, dart.Object.Position.X - before, 0.02);
        }
        Assert.InRange(dart.Position.x - dart.Object.Position.X, 0, 2);

        var boarder = Crew(1);
        Frames.TeleportCharacterToTargetRoom(boarder, Room(102), 0);
        Game.Frame(1.0 / pictures);
        Assert.Equal((Enemy, boarder.LocalPosition.ConvertToVector3()),
            (boarder.currentShip, boarder.Object.LocalPosition));
    }

    [Fact]
    public void Craft_fetched_by_a_beacon_are_shown_there_at_once()
    {
        Set(static d => d.MissileDesignId, new MissileDesign { MissileDesignId = 1, Speed = 1 });
        var (slow, beacon) = (Squadron(1, CraftAttackType.Default), Squadron(6, CraftAttackType.Beacon));
        Begin(Design(RoomType.Carrier), Design(RoomType.Bridge));
        Frames.isUnseen = false;
        var (fetched, _) = (Launch(slow), Launch(beacon));
        for (var i = 0; i < 400 && !fetched.beaconTeleported; i++) Game.Frame(1.0 / BattleFrameController.FRAME_SIZE);

        Assert.True(fetched.beaconTeleported);
        Assert.Equal(fetched.Position.x, fetched.Object.Position.X, 0.01);

        CraftDesign Squadron(int speed, CraftAttackType type) => new()
        {
            CraftDesignId = speed, RootCraftDesignId = speed, Hp = 1, EntityCount = 1, FlightSpeed = speed, Reload = 10,
            Capacity = 1, AttackRange = 1000, Volley = 1, MissileDesignId = 1, CraftAttackType = type,
        };
        CraftEntity Launch(CraftDesign design)
        {
            var hangar = (CarrierRoomEntity)Room(1);
            hangar.crafts.Add(BattleController.Instance!.effects.AttackFromRoomWithCraft(hangar, Room(102), design, 1,
                1, null, 1));
            return hangar.crafts[^1];
        }
    }
}
