using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How the figure looks and moves.</summary>
public partial class CharacterEntity
{
    public void InitializeAnimation() => Later.Answer();

    /// <summary>Puts on what the crew member wears now.</summary>
    public virtual void ShowGears() => Later.Answer();

    /// <summary>Takes a free slot of its room.</summary>
    public void SetToAvailableGridPosition(bool disableRandom) => Later.Answer();

    public virtual void UpdateUI() => Later.Answer();
    public virtual void ResetToDefault() => Later.Answer();

    /// <summary>A negative scale turns the figure round.</summary>
    public virtual void SwitchFacing(float scale) => Later.Answer();
    public void SwitchFacing(bool facingLeft) => SwitchFacing(facingLeft ? -1f : 1f);

    public virtual void StopWander() => Later.Answer();
    public virtual void SetBarColor(Color color) => Later.Answer();
    public void SetCharacterPartBorderColor(CharacterPartBorderColor color) => Later.Answer();

    /// <summary>Shows the outline that was set.</summary>
    public virtual void ApplyGroupColor() => Later.Answer();

    public void WieldWeapon(bool resetAction) => Later.Answer();
    public void WieldPowerDrill() => Later.Answer();
    public void WieldExtinguisher() => Later.Answer();

    /// <summary>An egg shows no crew member yet.</summary>
    public virtual void SetMergeState(bool isMerging) => Later.Answer();
    public void SetLevelUpIconState(bool canLevelUp) => Later.Answer();
    public void DestroySuperPowerIcon() => Later.Answer();
    public virtual void HideDialogPanel() => Later.Answer();

    /// <summary>Arms what its collection gives, if enough members of the group serve together.</summary>
    public void CheckCollections(string groupKey) => Later.Answer();
}
