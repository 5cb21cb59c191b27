/*
 * Lets the player step through crew members and send a new name for the one shown. ShowRenamePanel
 * fills the list, then UpdateRenamePanel draws the member at the current index and stores the
 * portrait that IsNewName and ConfirmRename read. ConfirmRename sends the request, and
 * RenameComplete refreshes the item and closes the section once the server has accepted it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member gets another name.</summary>
public sealed partial class RenameSection : ItemPart
{
    private readonly List<QVCharacter> validRenameCharacters = [];

    public SceneObject renameCharacterContainer = null!;
    public Button previousRenameCharacterButton = null!, nextRenameCharacterButton = null!, renameButton = null!;
    public InputField renameInputField = null!;

    [PerSession] public static partial CharacterUIEntity? selectedRenameCharacterEntity { get; set; }

    [NotCopied]
    public int CurrentRenameCharacterIndex { get; set => field = Around(value, validRenameCharacters.Count, field); }

    public void ShowRenamePanel() =>
        ShowRenamePanel(AllCrew().Where(static member => member.IsOwnedByPlayer && member.IsAvailable));

    internal void ShowRenamePanel(IEnumerable<QVCharacter> candidates)
    {
        Panel.OpenSection(Object);
        validRenameCharacters.Clear();
        validRenameCharacters.AddRange(candidates);
        // Set after the list is filled, because the setter passes the list's count to Around.
        CurrentRenameCharacterIndex = 0;
        UpdateRenamePanel();
    }

    public void UpdateRenamePanel()
    {
        renameCharacterContainer.DestroyChildren();
        selectedRenameCharacterEntity = null;
        renameButton.Interactable = false;
        ShowArrows(validRenameCharacters.Count, previousRenameCharacterButton, nextRenameCharacterButton);
        // Without candidates there is no portrait, so the button stays off and the index is not
        // used.
        if (validRenameCharacters.Count == 0) return;
        var member = validRenameCharacters[CurrentRenameCharacterIndex];
        selectedRenameCharacterEntity = Portrait(member, renameCharacterContainer);
        renameInputField.SetSilently(member.CharacterName);
    }

    public void SwitchRenameCharacter(int step)
    {
        if (step == 0) return;
        CurrentRenameCharacterIndex += step;
        UpdateRenamePanel();
    }

    public void OnRenameEdit() => renameButton.Interactable = IsNewName;

    public void ConfirmRename()
    {
        if (!IsNewName || selectedItem is not { } item || selectedRenameCharacterEntity.OrNull() is not { } figure)
            return;
        var (name, member) = (renameInputField.Text, figure.Character);
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // The callback keeps the item that was selected when the request was sent, even if the
        // selection changes before the answer.
        ItemManager.Instance.UseRenameItem(item.ItemId, member.CharacterId, name, error => RenameComplete(error, item));
    }

    /// <summary>
    /// False without a portrait, for empty text and for the present name. The comparison is exact,
    /// so "ann" is a new name for "Ann".
    /// </summary>
    private bool IsNewName => selectedRenameCharacterEntity.OrNull() is { } figure && renameInputField.Text.Length > 0
        && renameInputField.Text != figure.Character.CharacterName;

    private void RenameComplete(QVServerMessage? error, QVMainItem item)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            // After a refusal the section stays open with the text as it was.
            AlertController.ShowRefusal(error);
            return;
        }
        Hud()?.RefreshEquipmentInInventory(item);
        CloseIfOpen();
    }
}
