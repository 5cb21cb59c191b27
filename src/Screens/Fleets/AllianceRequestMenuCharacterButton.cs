/*
 * Shows one lent crew member as a button, with its owner and the time left. Show must come before
 * ShowSorted, which reads Member, and a tap runs the selectAction that the panel has set.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member that can be borrowed, or one that the player lends.</summary>
public sealed class AllianceRequestMenuCharacterButton : Component
{
    public SceneObject container = null!;
    public Label sortedText = null!;
    public Label ownerNameText = null!;
    public Label donationTimerText = null!;

    [NotCopied] public Action? selectAction { get; set; }

    public QVMainCharacter Member { get; private set; } = null!;

    /// <summary>
    /// The chosen button is disabled, so it cannot be chosen twice.
    /// </summary>
    public bool IsChosen { set => Get<Button>()!.Interactable = !value; }

    public void Show(QVMainCharacter member)
    {
        Member = member;
        Stand(container, member);
        ownerNameText.Text = member.OwnerUsername;
        // Each call starts another endless timer, so a button is shown once and the panel makes
        // new ones for a new list.
        Run(DonationTimer());
    }

    public void ShowSorted(SortType sort) => sortedText.Text = LentOrder.ValueOf(Member, sort);

    public void SelectCharacter() => selectAction?.Invoke();

    /// <summary>Shows a crew member with its equipment.</summary>
    public static void Stand(SceneObject place, QVCharacter member)
    {
        // Emptied first, because the panel's large display is reused for each choice.
        place.DestroyChildren();
        var figure = CharacterManager.Instance.CreateFigure(place, member);
        figure.StandStill();
        figure.Object.LocalPosition = new(0, 10, 0);
    }

    private IEnumerator<Wait> DonationTimer()
    {
        while (true)
        {
            donationTimerText.Text = SharedManager.ConvertTimeToString((int)Member.DeploymentTimeRemaining);
            yield return Wait.Seconds(1);
        }
    }
}
