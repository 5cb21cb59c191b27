namespace Quorvane.Game;

/// <summary>A shot that flies straight at its target.</summary>
public partial class RocketMissileEntity : MissileEntity;
