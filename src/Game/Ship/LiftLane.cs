namespace Quorvane.Game;

/// <summary>Lift rooms on top of one another: one car serves them.</summary>
public sealed class LiftLane
{
    /// <summary>The lowest first.</summary>
    public List<RoomEntity> tracks { get; } = [];
    public SpriteDesign? liftSprite { get; set; }
}
