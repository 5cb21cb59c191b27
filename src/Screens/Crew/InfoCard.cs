using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A small card: icon, caption, name. A tap explains it, or opens the collection that it names.</summary>
public sealed class InfoCard : Component
{
    private static readonly Color Asleep = new(0.5f, 0.5f, 0.5f);

    public Image icon = null!;
    public Label nameText = null!;
    public Image info = null!;

    public void Show(SpriteDesign? sprite, string name, Color color)
    {
        icon.Enabled = sprite != null;
        icon.SetImageSprite(sprite);
        nameText.Text = name;
        nameText.Color = color;
    }

    /// <summary>The crew member's special ability, dark until the level for it is reached.</summary>
    /// <param name="isPopup">In a popup, which is only read, the ability is never dark.</param>
    public void ShowAbility(QVCharacter crew, bool isPopup = false)
    {
        var ability = crew.CharacterDesign?.SpecialAbilityType ?? SpecialAbilityType.None;
        Show(CharacterManager.SkillSprite(ability), ability.ToNameString(),
            !isPopup && crew.Level < CharacterManager.SuperPowerLevel ? Asleep : Color.White);
    }
}
