namespace Quorvane.Game;

/// <summary>A shot that flies nowhere and gives no light, to be looked at.</summary>
public partial class MissileEntityFake : MissileEntity
{
    public override void RunActions() { }
    protected override void InitializeAttachedLight() { }
}
