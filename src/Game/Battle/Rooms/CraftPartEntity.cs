namespace Quorvane.Game;

/// <summary>One craft of a squadron.</summary>
public partial class CraftPartEntity : GameEntity, CraftInterface
{
    public CraftEntity HostEntity => Engine.Later.Answer<CraftEntity>();
    public void HitByMissile(MissileEntity missile) => Engine.Later.Answer();
}
