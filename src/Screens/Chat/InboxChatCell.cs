/*
 * Draws one inbox row: the letter fills itself from the row's message, and the tab above decides
 * about the page line.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A letter in the inbox.</summary>
public sealed class InboxChatCell : EnhancedScrollCellController<QVMessage>
{
    public Letter letter = null!;
    public SceneObject pageLine = null!;

    protected override void UpdateUI()
    {
        letter.Show(Row);
        pageLine.Active = Object.GetAbove<InboxChatTab>()?.BeginsPage(Row) == true;
    }
}
