namespace Quorvane.Game;

/// <summary>A missile just for show, which neither flies nor gives light.</summary>
public partial class MissileEntityFake : MissileEntity
{
    public override void RunActions() { }
    protected override void InitializeAttachedLight() { }
}
