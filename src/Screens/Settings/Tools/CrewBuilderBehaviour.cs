/*
 * Previews one crew design at a chosen level and asks the server to create copies of it. Edits to
 * the input fields pass through Read, which clamps them, and then change the design, level or
 * quantity held here. A new design becomes current only when its image has been fetched, and Show
 * then redraws head and sheet from a temporary character. Adding sends one request at a time, each
 * started from the reply to the one before.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Shows any kind of crew at any level, and makes it for mission builders. The server refuses everybody else.
/// </summary>
public sealed class CrewBuilderBehaviour : Component
{
    private const int FirstDesign = 17, MaxAtOnce = 25;

    public CrewHead head = null!;
    public CrewSheet sheet = null!;
    public InputField inputDesignId = null!;
    public InputField inputLevel = null!;
    public InputField inputQuantity = null!;
    public Label txtResult = null!;

    private CharacterDesign? curDesign;
    /// <summary>
    /// The id asked for last, set before its image arrives, so that the same id is not fetched
    /// twice in a row.
    /// </summary>
    private int? lastId;
    private int curLevel = 1, quantity = 1;

    public void OnCrewDesignIdEdit()
    {
        // A number that has no design is ignored without an alert, and the crew shown before
        // stays.
        if (Read(inputDesignId, int.MaxValue, "Invalid character design id. Please try again.") is { } id
                && CharacterManager.GetCharacterDesignByID(id) != null)
            FetchCrewDesign(id);
    }

    public void OnCrewLevelEdit()
    {
        if (Read(inputLevel, CharacterManager.MAX_CHARACTER_LEVEL, "Invalid character level. Please try again.")
                is not { } level)
            return;
        curLevel = level;
        Show();
    }

    public void OnCrewQuantityEdit() =>
        quantity = Read(inputQuantity, MaxAtOnce, "Invalid character quantity. Please try again.") ?? quantity;

    public void OnAddClicked()
    {
        if (curDesign == null) return;
        txtResult.Text = "";
        AlertController.ShowWaitPanel("Creating new mission character...");
        Add(curDesign, quantity);
    }

    public void FetchCrewDesign(int id)
    {
        if (id == lastId) return;
        lastId = id;
        CharacterManager.Instance.FetchCharacterImageAsset(id, () =>
        {
            // Another may have been asked for by now.
            if (IsDestroyed || id != lastId) return;
            curDesign = CharacterManager.GetCharacterDesignByID(id);
            Show();
        });
    }

    protected override void OnStart() => FetchCrewDesign(FirstDesign);

    private void Show()
    {
        // Until the first image arrives there is no design; a level edited by then waits in
        // curLevel for the first drawing.
        if (curDesign == null) return;
        var crew = new QVCharacter
        {
            Level = curLevel, CharacterDesignId = curDesign.CharacterDesignId,
            CharacterName = curDesign.CharacterDesignName
        };
        crew.InitializeCharacter();
        head.Show(crew, isDesign: true);
        sheet.Show(crew, canLevelUp: false);
    }

    /// <summary>One after another, until one is refused.</summary>
    private void Add(CharacterDesign design, int left) =>
        CharacterManager.Instance.DrawNewMissionCharacter(design, curLevel, (_, _, message, success) =>
        {
            Log.Info($"OnNewCrewCreated - {message}");
            // The count includes the request just answered: a quantity of 3 runs with 3, 2 and 1.
            // The wait panel stays up until the last reply or the first refusal.
            if (success && left > 1)
            {
                Add(design, left - 1);
                return;
            }
            AlertController.HideWaitPanel();
            MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshCrews: true);
            if (!IsDestroyed) txtResult.Text = success ? "Successfully !" : "Failed. Check error log !";
        });

    /// <summary>Reads a number from 1 to the maximum, and writes back the one that is used.</summary>
    private static int? Read(InputField field, int max, string complaint)
    {
        if (!int.TryParse(field.Text, CultureInfo.InvariantCulture, out var read))
        {
            AlertController.ShowAlert("Error", complaint, isError: true);
            return null;
        }
        // A 0 becomes 1, and 40 typed as a quantity becomes 25, in the field as well as in the
        // result.
        read = Math.Clamp(read, 1, max);
        field.Text = read.ToString(CultureInfo.InvariantCulture);
        return read;
    }
}
