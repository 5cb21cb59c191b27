namespace Quorvane.Game;

/// <summary>A beam: it strikes in the step in which it is fired.</summary>
public partial class LaserMissileEntity : MissileEntity;
