/*
 * Fills one page with a news item's title, description, picture and detail button, and keeps the
 * item so that a later click can open its link.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A page of the news.</summary>
public sealed class WhatsNewCell : Component
{
    public Label contentTitleText = null!;
    public Label contentDescriptionText = null!;
    public Image contentImage = null!;
    public SceneObject viewDetailButton = null!;

    [NotCopied] public QVInfoItem? InfoItem { get; private set; }

    /// <summary>The server writes its tags with square brackets.</summary>
    public static string FormatDescriptionString(string text) =>
        text.Replace("endcolor", "/color", StringComparison.Ordinal).Replace('[', '<').Replace(']', '>');

    public void Show(QVInfoItem item)
    {
        InfoItem = item;
        contentTitleText.Text = item.Title;
        contentDescriptionText.Text = FormatDescriptionString(item.Description);
        contentImage.SetImageSprite(item.Sprite);
        // A link that is empty or only white space hides the button. OnViewDetailClick checks for
        // a missing item but not for a blank link.
        viewDetailButton.Active = !string.IsNullOrWhiteSpace(item.Link);
    }

    public void OnViewDetailClick()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (InfoItem != null) Screen.Current.OpenAddress(InfoItem.Link.Trim());
    }
}
