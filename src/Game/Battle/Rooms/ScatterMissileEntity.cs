namespace Quorvane.Game;

/// <summary>A missile that swings back before it closes in.</summary>
public partial class ScatterMissileEntity : RocketMissileEntity;
