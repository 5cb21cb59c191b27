/*
 * Lists the rules of one book and lets the player use them. ShowAIItemPanel stores the book, the
 * target and a callback, and ApplyAI then either only copies the book or also sends it to the
 * target. Both ways of closing go through HidePanel, which tells the callback whether the rules
 * were pasted.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A book of rules: applied to the room or crew member in the menu, or copied to be pasted later.</summary>
public sealed class AIItemPanel : Component, IAIItemPanel
{
    public Label titleText = null!;
    public Image titleIcon = null!;
    public Label descriptionText = null!;
    public SceneObject contentList = null!;
    public Label applyButtonText = null!;
    public Template contentPrefab = null!;

    private QVItem? aiItem;
    /// <summary>
    /// Null if the panel was opened without a room or crew member that can have rules. The button
    /// then only copies.
    /// </summary>
    private RuleOwner? target;
    private Action<bool>? closeAction;

    public bool IsOpen() => Object.Active;

    /// <param name="newTargetId">Unused, like the type after it: the target has both.</param>
    public void ShowAIItemPanel(QVItem item, GameEntity? newTargetEntity, int newTargetId, AIEntityType entityType,
        Action<bool> newCloseAction)
    {
        Object.Active = true;
        aiItem = item;
        target = RuleOwner.Of(newTargetEntity);
        closeAction = newCloseAction;
        if (item.ItemDesign is not { } design) return;
        titleText.Text = design.ItemDesignName;
        titleText.Color = design.Rarity.RarityColor();
        titleIcon.SetImageSprite(design.ImageSprite);
        descriptionText.Text = design.ItemDesignDescription;
        // Rows left from the book shown before would otherwise stay above the new ones.
        contentList.DestroyChildren();
        foreach (var rule in ItemDesignAction.Of(design.ItemDesignId))
        {
            var row = contentPrefab.Make(contentList);
            row.Get<AIContentSelection>()!.UpdateAIText(rule.ItemDesignActionIndex,
                (rule.ConditionTypeDesign ?? new ConditionTypeDesign(rule.ConditionTypeId)).ConditionTypeName,
                (rule.ActionTypeDesign ?? new ActionTypeDesign(rule.ActionTypeId)).ActionTypeName);
        }
        applyButtonText.Text = (target != null ? "Apply" : "Copy AI").Translate();
    }

    public void HidePanel(bool pasted)
    {
        aiItem = null;
        target = null;
        Object.Active = false;
        // The callback is taken out of its field before it runs, so it is called once per opening,
        // and one that opens this panel again doesn't lose its new callback.
        var close = closeAction;
        closeAction = null;
        close?.Invoke(pasted);
    }

    protected override void OnKey(Key key)
    {
        if (AlertController.TakeEscape(this, key)) Close();
    }

    /// <summary>
    /// The rules go to the room or crew member that was shown when the button was pressed, even if the menu has since
    /// closed.
    /// </summary>
    private void ApplyAI()
    {
        if (aiItem is not { } book) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // The copy is made before the target is looked at, so it happens even if applying is
        // refused afterwards.
        AIManager.Instance.CopyAIBookItem(book);
        if (target is not { } owner)
        {
            AlertController.ShowAlert("AI Copied".Translate(),
                "You have copied the AI commands recorded in this item! Paste them on your desired room or crew in their AI menu.".Translate());
            return;
        }
        AlertController.ShowWaitPanel("Please wait...".Translate());
        owner.Apply(book, failure =>
        {
            AlertController.HideWaitPanel();
            // After a refusal the panel stays open with its book, target and callback, so the
            // player can press the button again.
            if (failure == null) HidePanel(pasted: true);
            else AlertController.ShowRefusal(failure);
        });
    }

    private void Close() => HidePanel(pasted: false);
}
