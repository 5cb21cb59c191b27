using System.Numerics;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Fits a label in the world onto the picture behind it: smaller letters first, then fewer.</summary>
public sealed class QVSTextMeshFit : Component
{
    /// <summary>Stands for any number of lines.</summary>
    private const int AnyNumber = -1;

    /// <summary>The text as it was last fitted; another one is new.</summary>
    private string? original;
    private float authoredSize;

    public float minFontSize;

    /// <summary>The text is fitted only by <see cref="RefreshTextSize"/>.</summary>
    public bool refreshManually;

    public float width => GetTextWidth(TextMesh.Text);

    private Label TextMesh => Get<Label>()!;

    public float GetTextWidth(string text) => TextMesh.WidthOf(text);

    public void RefreshTextSize()
    {
        var label = TextMesh;
        var whole = label.Text;
        original = whole;
        if (authoredSize == 0) authoredSize = label.Size;
        label.Size = authoredSize;
        if (Object.Parent?.Get<Image>() is not { } picture || picture.Object.Size == Vector2.Zero) return;
        var limit = 0.9f * picture.Object.Width;
        var textWidth = width;
        if (textWidth <= limit) return;
        var fitting = (int)(limit * label.Size / textWidth);
        label.Size = Math.Max((int)minFontSize, fitting);
        if (minFontSize <= fitting) return;
        for (var cut = 3; cut <= whole.Length && width > limit; cut++) label.Text = whole[..^cut] + "...";
        original = label.Text;
    }

    /// <summary>Breaks the text into lines of a width; -1 allows any number of them.</summary>
    public void FitToWidth(float wantedWidth, int maxLines)
    {
        var lines = TextMesh.Text.Split('\n');
        var fitted = new StringBuilder();
        for (var i = 0; i < lines.Length && (maxLines == AnyNumber || i < maxLines); i++)
        {
            if (i > 0) fitted.Append('\n');
            fitted.Append(wrapLine(lines[i], wantedWidth, maxLines == AnyNumber ? AnyNumber : maxLines - i));
        }
        original = fitted.ToString();
        TextMesh.Text = original;
    }

    /// <param name="maxLines">
    /// The most breaks, so there can be one line more. Words after the last line are left out.
    /// </param>
    public string wrapLine(string s, float w, int maxLines)
    {
        if (w == 0 || s.Length == 0) return s;
        var result = new StringBuilder();
        float line = 0;
        var breaks = 0;
        for (int from = 0, to; from < s.Length; from = to)
        {
            // A space belongs to the word after it.
            var space = s.IndexOf(' ', from + 1);
            to = space < 0 ? s.Length : space;
            var (word, textWidth) = (s[from..to], GetTextWidth(s[from..to]));
            line += textWidth;
            if (line >= w && from > 0)
            {
                if (maxLines != AnyNumber && breaks >= maxLines) return result.ToString();
                word = word.Replace(' ', '\n');
                breaks++;
                line = textWidth;
            }
            result.Append(word);
        }
        return result.ToString();
    }

    protected override void OnFrame()
    {
        if (!refreshManually && TextMesh.Text != original) RefreshTextSize();
    }
}

/// <summary>One size of letters for a group of labels: the largest that fits them all.</summary>
public sealed class QVSUniFont : Component
{
    public List<Label> uniTextList = [];
    public int uniMinFontSize = 6;
    public int uniMaxFontSize = 10;

    public void RefreshUniFont()
    {
        var labels = uniTextList.FindAll(static l => l.IsAlive() && l.Object.ActiveInScene);
        if (!IsRunning || labels.Count == 0) return;
        foreach (var label in labels)
        {
            label.Size = uniMaxFontSize;
            label.MinSize = uniMinFontSize;
        }
        var common = labels.Min(static l => (int)l.Layout.UsedSize);
        foreach (var label in labels)
        {
            label.Size = common;
            label.MinSize = 0;
        }
    }

    protected override void OnStart() => RefreshUniFont();
    protected override void OnEnabled() => RefreshUniFont();
    protected override void OnResized() => RefreshUniFont();
}

/// <summary>Lets the label on its object take smaller letters where its text has no room.</summary>
public sealed class TextBestFitSizeFitter : Component
{
    public float minSize = 6;

    protected override void OnEnabled()
    {
        if (Get<Label>() is { MinSize: 0 } label) label.MinSize = minSize;
    }
}

/// <summary>Ends a label's text with "..." where it has no room.</summary>
public sealed class TextOverflowClamper : Component
{
    public bool clampOverflow = true;

    public void RefreshText()
    {
        if (Get<Label>() is not { } label) return;
        label.Wraps = !clampOverflow;
        label.Overflow = clampOverflow ? TextOverflow.Ellipsis : TextOverflow.Visible;
    }

    protected override void OnEnabled() => RefreshText();
}

/// <summary>Counts what is typed into a field.</summary>
public sealed class TextLengthIndicator : Component
{
    public InputField? inputField;
    public Label lengthLabelText = null!;
    public Color normalColor = Color.White;
    public Color limitColor = Markup.Red;

    protected override void OnFrame()
    {
        if (!inputField.IsAlive()) return;
        var (length, limit) = (inputField.Text.Length, inputField.Limit);
        var hasLimit = limit > 0;
        lengthLabelText.Text = hasLimit ? $"{length}/{limit}" : $"{length}/~";
        lengthLabelText.Color = hasLimit && length >= limit ? limitColor : normalColor;
    }
}
