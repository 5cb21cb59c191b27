using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Power, reload and ammunition.</summary>
public partial class RoomBattleEntity
{
    public int CooldownRemaining { get; set; }
    public int CooldownTime => RoomDesign?.CooldownTime ?? 0;
    public bool IsFullProgress => Room is { } record && record.TotalProgress >= record.ComputedReloadTime;
    public decimal ReloadRate => Later.Answer<decimal>();

    /// <summary>Never touches the ship's pool: the caller takes or returns the units.</summary>
    public virtual void AssignPower(int value) => Later.Answer(Room!.AssignedPower = value);

    public virtual void UpdateProgress() => Later.Answer();
    public void ResetProgress() => Later.Answer();
    public virtual void SpeedUpLoading(double argument) => Later.Answer();
    public void DisplayProgress() => Later.Answer();

    /// <summary>The n-th kind of ammunition for this room that its own ship holds, from 0.</summary>
    public QVItem? AmmoAt(int index) => Later.Answer<QVItem?>(null);
    public int GetRemainingAmmo(int argument) => Later.Answer<int>();
    public int GetMaxAmmo(int argument) => Later.Answer<int>();
    public virtual int GetAmmoCount() => 0;
    public void RestoreAmmo(QVBattleItem? item) => Later.Answer();
    public void RecordUserItemUsed(bool recordDeployment) => Later.Answer();
    public void RecordAmmoDeployment(ItemType type) => Later.Answer();
    public void AddDamageModToQueue(double bonus, int instances, bool allowStacking) => Later.Answer();
}
