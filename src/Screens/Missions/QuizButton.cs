/*
 * Shows one option of the quiz and remembers whether it is picked. SetAnswer fills it and
 * QuizOptionSelected flips the choice; both end in UpdateButtonState, so the look follows the
 * selected flag.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item or a crew member to pick in the quiz.</summary>
public sealed class QuizButton : Component
{
    public SceneObject container = null!, mark = null!;
    public Image picture = null!;
    public Label nameText = null!, typeText = null!;

    [NotCopied] public QVResourceGroup answer { get; private set; } = new();
    [NotCopied] public bool selected { get; private set; }

    public void SetAnswer(QVResourceGroup newAnswer)
    {
        answer = newAnswer;
        // Only items use the picture; a crew member is drawn into the container instead.
        picture.Object.Active = newAnswer.resourceType == CurrencyType.Item;
        // Emptied first, so that an option of another type, or one whose design isn't found,
        // doesn't keep the texts of an earlier answer.
        nameText.Text = "";
        typeText.Text = "";
        if (newAnswer.resourceType == CurrencyType.Item && Designs.Find<ItemDesign>(newAnswer.resourceId) is { } item)
        {
            picture.SetImageSprite(item.ImageSprite);
            nameText.Text = item.ItemDesignName;
            typeText.Text = ItemInfoMenuPanel.KindOf(item);
        }
        else if (newAnswer.resourceType == CurrencyType.Character
            && Designs.Find<CharacterDesign>(newAnswer.resourceId) is { } design)
        {
            CharacterManager.Instance.CreateMenuUICharacter(design, container);
            nameText.Text = design.CharacterDesignName;
            typeText.Text = design.Rarity.ToString().Translate();
        }
        UpdateButtonState();
    }

    public void QuizOptionSelected()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Each button flips on its own, so several options can be picked at once.
        selected = !selected;
        UpdateButtonState();
    }

    public void UpdateButtonState()
    {
        Get<Image>()!.Sprite = Sprites.Current.Find(selected ? "cell.selected" : "cell");
        mark.Active = selected;
    }
}
