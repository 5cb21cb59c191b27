/*
 * Handles the clicks of the rule menu. A handler first checks what the player may do, then opens
 * the editor, copies the rules, or sends a change through Ask. Changes that succeed end in Changed
 * or PasteComplete, which rebuild the rows from Owner.Rules. Indexes that come from rows are
 * therefore valid only until the next rebuild.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the buttons of the menu and of its rows do.</summary>
public sealed partial class AIMenuPanel
{
    public void AIConditionSelectionClicked(int index) => Edit(Owner.Rules[index], CurrentAIEditStep.Condition);
    public void AIActionSelectionClicked(int index) => Edit(Owner.Rules[index], CurrentAIEditStep.Action);

    public void DeleteAICommand(int index)
    {
        if (StopWithoutCommandRoom()) return;
        var rule = Owner.Rules[index];
        Ask(done => Owner.Delete(rule, done), Changed);
    }

    public void MoveAICommand(int origin, int target)
    {
        // A rule dropped on its own place needs no request, but the rows are still rebuilt: in the
        // paged list the drag has made its row unseen.
        if (origin == target) InitializeAIMenu();
        else Ask(done => Owner.Move(origin, target, done), Changed);
    }

    private void NewAICommandClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The question is whether one more rule would fit: with 3 rules it asks about 4. If not, a
        // missing Command Center is reported in place of the general limit.
        if (Ship.RulesObstacle(Owner.Rules.Count + 1) is not { } reason)
            Edit(rule: null, CurrentAIEditStep.Condition);
        else if (!StopWithoutCommandRoom())
            AlertController.ShowAlert("Maximum Reached".Translate(), reason.Translate(), isError: true);
    }

    /// <summary>
    /// A null rule means a new one. Any other must be in Owner.Rules, because its position there
    /// picks the row to highlight. MenuReturnedCallback removes the highlight.
    /// </summary>
    private void Edit(QVAIAction? rule, CurrentAIEditStep step)
    {
        if (MenuPanelController.CreateMenuPanel("AIEditMenuPanel", Object.Parent).OrNull()
                ?.Get<AiEditMenuPanel>() is not { } editor)
            return;
        if (rule != null) rows[Owner.Rules.ToList().IndexOf(rule)].SetHighlightColor(enable: true);
        editor.Object.Active = true;
        editor.Open(this, rule, step);
        editor.ShowMenu();
    }

    private void CopyAICommands()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (StopWithoutPermission()) return;
        Owner.Copy();
        // This reads HasCopiedAI again, so the paste button follows the copy just made.
        UpdateAIMenu();
        aiMenuCopyButtonText.Text = "Copied".Translate();
    }

    private void PasteAICommands()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (StopWithoutPermission()) return;
        // A null problem means that pasting may go ahead. An empty one still prevents it, but
        // gives the alert no explanation.
        if (Owner.PasteProblem is not { } problem) Ask(Owner.Paste, () => PasteComplete(pasted: true));
        else AlertController.ShowAlert("Error".Translate(), problem.Length > 0 ? problem.Translate() : "",
            isError: true);
    }

    private void DeleteAllAICommandsButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The permission is checked first, and the second check is skipped if it fails, so the
        // player gets one message and not two.
        if (StopWithoutPermission() || StopWithoutCommandRoom()) return;
        var question = Owner.Kind == AIEntityType.Room
            ? "This will delete all AI commands on this room. Are you sure?"
            : "This will delete all AI commands on this crew. Are you sure?";
        AlertController.ShowOptionPanel("Delete All AI Commands".Translate(), question.Translate(), yes =>
        {
            if (yes) Ask(Owner.DeleteAll, Changed);
        });
    }

    /// <summary>Books contain rules that others have worked out.</summary>
    private void OpenAIBookDropdown()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var books = aiBookDropdownMenu;
        var button = aiMenuAiBookButton.Object;
        books.numberOfCellsDelegate = () => aiBookItems.Count;
        // ItemDesign can't be null here, because Fits has already dropped books without a design.
        books.titleAtIndexDelegate = index => aiBookItems[index].ItemDesign!.ItemDesignName;
        books.spriteAtIndexDelegate = index => aiBookItems[index].ItemDesign!.LogoSprite;
        books.cellClickedDelegate = OpenBook;
        const int noneChosen = -1;
        books.OpenPanel(button.ToWorldPoint(new(button.Rect.X, button.Rect.YMax, 0)), button.Rect, noneChosen,
            verticalModifier: 0);
    }

    private void OpenBook(int index)
    {
        var book = aiBookItems[index];
        if (StopWithoutPermission())
        {
            aiBookDropdownMenu.HideControlPanel();
            return;
        }
        // The list stays open: this book has nothing to show.
        if (ItemDesignAction.Of(book.ItemDesignId).Count == 0) return;
        aiBookDropdownMenu.HideControlPanel();
        // The dropdown's options have the order of entities, so its value finds the entity on
        // show. PasteComplete gets false if the book is closed without being applied, and then
        // changes nothing.
        AlertController.ShowAIItemPanel(book, entities[aiDropdownCharacterSwitch.Value], Owner.Id, Owner.Kind,
            PasteComplete);
    }

    /// <summary>Tells players if their rank may not change rules; true if so.</summary>
    private static bool StopWithoutPermission() => !UserManager.RequirePermission(static may => may.canEditAI);

    /// <summary>
    /// Tells players without a Command Center that they can't write rules; true if so. A weapon that has lost its
    /// original rules would never fire again.
    /// </summary>
    private static bool StopWithoutCommandRoom()
    {
        if (Ship.MaximumAICommands > 0) return false;
        AlertController.ShowAlert("Oops".Translate(),
            "Without a Command Center you can change these commands, but not write new ones.".Translate(),
            isError: true);
        return true;
    }

    private void Changed()
    {
        // Rebuilding the rows doesn't touch the button labels, so "Copied" or "Pasted" would
        // remain after the rules have changed.
        ResetCopyPasteButtons();
        InitializeAIMenu();
    }
}
