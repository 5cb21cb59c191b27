/*
 * Lists the key bindings by category and lets each be changed or all be reset. The first
 * UpdateButtonStates builds the rows, later ones only refresh them from the map. Captured keys are
 * saved at once and don't pass through clonedHashMap.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which keys do what.</summary>
public sealed class ControlSettingsTab : SerializableSettingTab
{
    public ScrollArea keys = null!;
    public Template keyRow = null!, header = null!;

    private readonly Dictionary<string, KeyRow> rows = [];

    private static QVSKeyBindings Bindings => QVSKeyBindings.Instance;

    public void Reset()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Bindings.ResetToDefault();
        UpdateButtonStates();
    }

    public override void UpdateButtonStates()
    {
        // Rows are made once, as a second run would add every header and row again.
        if (rows.Count == 0) MakeRows();
        foreach (var (action, row) in rows) row.Show(action, Bindings.Map[action]);
        base.UpdateButtonStates();
    }

    /// <summary>In each category the map's last action comes first: weapon 1, then 2.</summary>
    private void MakeRows()
    {
        foreach (var category in Bindings.Map.Keys.GroupBy(static action => Bindings.CategoryMap[action]))
        {
            header.Make<ListHeader>(keys.ContentObject).Object.GetAll<Label>()[0].Text = category.Key.Translate();
            foreach (var action in category.Reverse())
            {
                var row = keyRow.Make<KeyRow>(keys.ContentObject);
                rows[action] = row;
                row.OnCapture((first, second) =>
                {
                    // One of the two is null: the slot that wasn't captured. All rows are redrawn
                    // afterwards, not just this one.
                    Bindings.SaveAction(action, first, second);
                    UpdateButtonStates();
                });
            }
        }
    }
}
