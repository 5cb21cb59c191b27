/*
 * Writes one rule of a book into a row, its condition numbered and its action beside it.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One rule of a book.</summary>
public sealed class AIContentSelection : Component
{
    public Label conditionText = null!;
    public Label actionText = null!;

    public void UpdateAIText(int index, string conditionTypeName, string actionTypeName)
    {
        // Index 0 is shown as "1.".
        conditionText.Text = $"{index + 1}. {conditionTypeName}";
        actionText.Text = actionTypeName;
    }
}
