/*
 * Shows the rules of one room or crew member, held in Owner, and keeps the menu in step with them.
 * Show fills the dropdown and calls Choose, which sets Owner, clears what belonged to the one
 * before and calls InitializeAIMenu. That rebuilds the rows, finds the fitting books and ends in
 * UpdateAIMenu, which sets the buttons and the status message. Owner must be set before either of
 * these runs. Changes are sent through Ask, and the rows are built again from the rules after its
 * answer.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The rules by which a room or a crew member acts on its own: read, written, moved, copied.</summary>
public sealed partial class AIMenuPanel : MenuPanel, ISelectionPanel
{
    public Image ownerPicture = null!;
    public SceneObject figurePlace = null!;
    public DropDown aiDropdownCharacterSwitch = null!;
    public ScrollArea scrollRect = null!;
    public SceneObject content = null!;
    public AIMenuPages pages = null!;
    public SceneObject warningMessagePanel = null!;
    public Label warningMessageText = null!;
    public Button aiMenuNewCommandButton = null!;
    public Button aiMenuCopyButton = null!;
    public Label aiMenuCopyButtonText = null!;
    public Button aiMenuPasteButton = null!;
    public Label aiMenuPasteButtonText = null!;
    public Button aiMenuAiBookButton = null!;
    public DropdownMenu aiBookDropdownMenu = null!;
    public Button aiMenuDeleteAllButton = null!;
    public Template rowTemplate = null!;

    /// <summary>
    /// The name under which ShowSuccess runs, so that StopTasks can end it early.
    /// </summary>
    private const string Compiled = "Compiled";
    private const double SuccessTime = 3;

    private static readonly Color Warning = Color.Of(255, 235, 4), Success = new(0, 1, 0);

    /// <summary>The rooms and crew members that can be chosen instead, in the order of the list above.</summary>
    private readonly List<GameEntity> entities = [];
    /// <summary>
    /// The books that passed Fits for the present Owner. The book dropdown uses positions in this
    /// list.
    /// </summary>
    private List<QVItem> aiBookItems = [];

    /// <summary>
    /// Has one row for each of Owner.Rules, in the same order, so an index found in one can be used
    /// in the other.
    /// </summary>
    private List<AIMenuSelection> rows = [];
    private GameTask? compiled;
    /// <summary>
    /// Whether the last UpdateAIMenu found something missing. Success is reported only when this
    /// turns from true to false.
    /// </summary>
    private bool isIncomplete;

    /// <summary>The room or crew member whose rules are shown.</summary>
    [NotCopied] public RuleOwner Owner { get; private set; } = null!;

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static bool MayEdit => UserManager.MayAct(static may => may.canEditAI);

    public void Show(SceneObject selected)
    {
        if (selected.Get<GameEntity>() is not { } entity) return;
        titleText.OrNull()?.Text = (entity is CharacterEntity ? "Crew AI" : "Room AI").Translate();
        // The dropdown is set silently here, and Choose is then called directly.
        UpdateDropdown(entity);
        Choose(entity);
        TutorialTips.ShowTip(TutorialTip.AI);
    }

    /// <summary>Rebuilds every row.</summary>
    public void InitializeAIMenu()
    {
        var scrolls = FeatureManager.enableScrollViewAI;
        scrollRect.Object.Active = scrolls;
        pages.Object.Active = !scrolls;
        // Both kinds of list use the same row template; only the parent differs. The paged list
        // also has to place its rows itself, which pages.Show does once they are filled.
        var list = scrolls ? content : pages.aiMenuSelectionsHolder;
        list.DestroyChildren();
        rows = [.. Owner.Rules.Select(_ => rowTemplate.Make<AIMenuSelection>(list))];
        for (var i = 0; i < rows.Count; i++) rows[i].Show(this, Owner, i, MayEdit);
        if (!scrolls) pages.Show(rows);
        // Fits depends on Owner, so the books are searched again whenever the menu is rebuilt for
        // another room or crew member.
        aiBookItems = Ship.GetAllItemsBySubType(ItemSubType.AIBook).FindAll(Fits);
        aiMenuAiBookButton.Object.Active = aiBookItems.Count > 0;
        UpdateAIMenu();
    }

    /// <summary>Sets the buttons, and says what the rules still lack.</summary>
    public void UpdateAIMenu()
    {
        aiMenuNewCommandButton.Object.Active = MayEdit;
        var hasAny = Owner.Rules.Count > 0;
        aiMenuCopyButton.Interactable = hasAny;
        aiMenuDeleteAllButton.Interactable = hasAny;
        aiMenuPasteButton.Interactable = AIManager.Instance.HasCopiedAI;
        var text = MissingText();
        // Keeps the report of success up when the menu is updated again within its 3 seconds. Say
        // a missing "set power" is added: the first update starts the report and clears
        // isIncomplete, and a second one would hide the panel at once without this check.
        var showsSuccess = compiled is { HasEnded: false };
        if (text.Length > 0) ShowStatus(text, Warning, flashes: true);
        else if (isIncomplete) compiled = Run(ShowSuccess(), Compiled);
        else if (!showsSuccess) warningMessagePanel.Active = false;
        isIncomplete = text.Length > 0;
    }

    /// <summary>Says that the rules no longer lack anything.</summary>
    private IEnumerator<Wait> ShowSuccess()
    {
        ShowStatus("AI Compile Successful!".Translate(), Success, flashes: false);
        yield return Wait.Seconds(SuccessTime);
        warningMessagePanel.Active = false;
    }

    private void ShowStatus(string text, Color color, bool flashes)
    {
        // A warning replaces the report of success, whose end would otherwise hide it.
        if (flashes) Object.StopTasks(Compiled);
        warningMessagePanel.Active = true;
        warningMessageText.Text = text;
        warningMessageText.Color = color;
        warningMessagePanel.Get<Animator>()!.SetFlag("ShouldFlash", flashes);
    }

    public void ResetCopyPasteButtons()
    {
        aiMenuCopyButtonText.Text = "Copy AI".Translate();
        aiMenuPasteButtonText.Text = "Paste AI".Translate();
    }

    public void PasteComplete(bool pasted)
    {
        // The book panel also reports being closed without a paste, and then nothing needs to be
        // refreshed.
        if (!pasted) return;
        MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshItems: true);
        InitializeAIMenu();
        // This has to follow InitializeAIMenu, whose UpdateAIMenu sets the button from HasCopiedAI
        // and could enable it again.
        aiMenuPasteButton.Interactable = false;
        aiMenuPasteButtonText.Text = "Pasted".Translate();
    }

    /// <summary>Sends a change and waits for the answer; if it is refused, the rules stay as they were.</summary>
    public void Ask(Action<Action<QVServerMessage?>> send, Action done)
    {
        // The wait panel stays up until send calls back, so each path through send must do so. The
        // callback gets null for success and the server's message for a refusal.
        AlertController.ShowWaitPanel("Please wait...".Translate());
        send(failure =>
        {
            AlertController.HideWaitPanel();
            if (failure != null) AlertController.ShowRefusal(failure);
            // The menu can be closed while the answer is on its way. The wait panel and the
            // refusal are dealt with before this, since they don't belong to the menu, but its
            // rows can no longer be touched.
            if (IsDestroyed) return;
            // A refused move has left its row in the wrong place, so the rows are rebuilt from the rules.
            if (failure == null) done();
            else InitializeAIMenu();
        });
    }

    public override void MenuReturnedCallback()
    {
        base.MenuReturnedCallback();
        // Owner is null until Show has found an entity, and UpdateAIMenu below reads its rules.
        if (Owner == null) return;
        if (TutorialManager.tutorialing && TutorialManager.currentStep == TutorialStep.ConfirmAICommand)
            TutorialManager.StepComplete(TutorialStep.ConfirmAICommand);
        TutorialObject.Mark(closeButton, TutorialStep.CloseAIMenu);
        rows.ForEach(static row => row.SetHighlightColor(enable: false));
        UpdateAIMenu();
    }

    /// <summary>A player who has written the first rule has finished these lessons.</summary>
    public override void CloseMenu()
    {
        base.CloseMenu();
        if (!UserManager.stationLogin && TutorialManager.tutorialing
            && TutorialManager.currentStep > TutorialStep.ConfirmAICommand)
        {
            UserManager.Instance.UpdateTutorialStep((int)TutorialStep.EndAITutorial);
            TutorialManager.BroadcastDoTutorial();
        }
    }

    /// <summary>
    /// Steps round the ends of the list. With 5 entries, going back from 0 gives (0 - 1 + 5) % 5 =
    /// 4, and going on from 4 gives 0. The count is added because a negative remainder would be no
    /// valid index.
    /// </summary>
    private void NextEntitySelect(int step) =>
        aiDropdownCharacterSwitch.Value = (aiDropdownCharacterSwitch.Value + step + entities.Count) % entities.Count;

    private void EntityChosen(int index) => Choose(entities[index]);

    private void Choose(GameEntity entity)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Owner = RuleOwner.Of(entity)!;
        // Without this, going from a room that lacks a command to one that lacks none would be
        // reported as a success.
        isIncomplete = false;
        pages.ShowFirst();
        Object.StopTasks(Compiled);
        figurePlace.DestroyChildren();
        ownerPicture.Object.Active = entity is RoomEntity;
        if (entity is RoomEntity { Room: { RoomDesign: { } design } room })
            ownerPicture.SetImageSprite(RoomPicture.Of(design, room.CurrentSkin), nativeSize: false);
        else if (entity is CharacterEntity { Character: { } member })
        {
            var portrait = CharacterManager.Instance.CreateFigure(figurePlace, member, showsStats: true);
            portrait.StandStill();
            portrait.head.ShowActionSprite();
            portrait.SetControlState(state: true);
            portrait.showStatsViaProfile = true;
        }
        ResetCopyPasteButtons();
        InitializeAIMenu();
    }

    /// <summary>
    /// Decides whether a book can be offered for Owner. It must be in stock and flagged for crew or
    /// for rooms. A room book whose design id finds no room design fits all room types; otherwise
    /// the types must match.
    /// </summary>
    private bool Fits(QVItem book)
    {
        if (book is not { QuantityAvailable: > 0, ItemDesign: { } design }) return false;
        if (Owner is not RoomRules rules) return design.HasFlag(ItemDesignFlagType.UseOnCrew);
        var only = Designs.Find<RoomDesign>(design.RoomDesignId);
        return design.HasFlag(ItemDesignFlagType.UseOnRoom) && (only == null || only.RoomType == rules.Room.RoomType);
    }

    /// <summary>Crew at their posts, or rooms that have something to decide.</summary>
    private void UpdateDropdown(GameEntity selected)
    {
        entities.Clear();
        // Without a ship entity on the scene the list holds nothing but the selected entity.
        var ship = MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull();
        entities.AddRange(selected is CharacterEntity
            ? ship?.characterEntities.Where(static member => member.Character is { RoomId: not 0 } crew
                    && crew.ShipId == Ship.ShipId)
                ?? []
            : ship?.roomEntities.Where(static room => room.Room is { } record && HasRules(record)) ?? []);
        // The filters above may leave out the selected entity, such as a crew member without a
        // room. Adding it keeps the list from being empty, which NextEntitySelect needs for its
        // remainder, and gives IndexOf something to find.
        if (!entities.Contains(selected)) entities.Add(selected);
        aiDropdownCharacterSwitch.Options = entities.ConvertAll(NameOf);
        aiDropdownCharacterSwitch.SetSilently(entities.IndexOf(selected));
    }

    /// <summary>
    /// Whether a room has something to decide in a battle. Rooms without power, reactors, and shields that don't
    /// restore themselves have nothing.
    /// </summary>
    public static bool HasRules(QVRoom room) =>
        room is { RoomId: not 0, RoomStatus: not (RoomStatus.Building or RoomStatus.Inventory), RoomDesign: { } design }
        && room.RoomType != RoomType.Reactor
        && (room.RoomType != RoomType.Shield || design.ManufactureCapacity >= 1)
        && (design.MaxPowerGenerated > 0 || design.MaxSystemPower > 0);

    private static string NameOf(GameEntity entity) => entity switch
    {
        CharacterEntity { Character: { } member } =>
            "{0} Lv.{1}, Room: {2}".Filled(member.ShownName, member.Level,
                Ship.GetRoomByRoomId(member.RoomId)?.RoomName),
        RoomEntity room => room.RoomDesign?.RoomName ?? "",
        _ => "",
    };

    /// <summary>
    /// Returns an empty string if nothing is lacking, which UpdateAIMenu takes as complete. Having
    /// no rules at all is reported first, for rooms and crew alike; the checks after that concern
    /// rooms only.
    /// </summary>
    private string MissingText()
    {
        if (Owner.Rules.Count == 0)
            return (Ship.MaximumAICommands > 0
                ? "WARNING: No AI commands assigned. Press New Command to assign AI commands."
                : "Build a Command Center.").Translate();
        if (Owner is not RoomRules { Room.RoomDesign: { } design }) return "";
        (RoomFlags Flag, ActionTypeCategory Category, string Name)[] needs =
        [
            (RoomFlags.RequireItem, ActionTypeCategory.SetItem, "set item"),
            (RoomFlags.RequirePower, ActionTypeCategory.SetPower, "set power"),
            (RoomFlags.RequireTarget, ActionTypeCategory.Target, "set target")
        ];
        // A need is met by any one rule of its category, whatever its condition. A room flagged
        // RequirePower and RequireTarget whose rules only set power gives "WARNING: set target
        // command is missing". A rule without an action design meets none.
        var missing = needs.Where(need => design.HasFlag(need.Flag)
                && !Owner.Rules.Any(rule => rule.ActionTypeDesign?.ActionTypeCategory == need.Category))
            .Select(static need => need.Name.Translate()).ToList();
        return missing.Count == 0 ? "" : "WARNING: {0} command is missing".Filled(string.Join(", ", missing));
    }
}
