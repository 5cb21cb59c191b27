using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class CharacterEntity
{
    /// <summary>Fades away after a while.</summary>
    public void StartDestroyTimer(float time) => Run(DestroyTimer(time));

    public void ForceAnimateLevelUpReady() => Run(AnimateLevelUpReady());

    /// <summary>Whether its parts can be pressed, if they are buttons.</summary>
    public void SetButtonPartState(bool state)
    {
        foreach (var part in parts)
        {
            if (part.Get<Button>() is { } button) button.Enabled = state;
        }
    }

    public void ResetCharacterDisplay()
    {
        SetPartsColor(Color.White, includeSubPart: true, includeAccessory: false);
        ApplyGroupColor();
        if (!Character.IsBorrowedCrew) SetBorderState(false);
    }

    public SpriteDesign? GetSuperPowerSprite() => Character.CharacterDesign?.GetSuperPowerSprite();
}
