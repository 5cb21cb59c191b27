/*
 * Moves a ship across its parent from one side to the other and destroys it once it is past the
 * far edge. Fly sets the picture, the words and the speed, and OnFrame does the rest. Blocking the
 * captain or muting public chat hides the words, while the ship flies on.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One ship in the distance, with what its captain says.</summary>
public sealed class BackgroundShip : Component
{
    private float speed;
    private int speaker;

    public Image hull = null!;
    public SceneObject chatTextFrame = null!;
    public Label chatText = null!;

    /// <param name="pace">Below 0 it comes from the right.</param>
    /// <param name="line">What the captain with the number <paramref name="userId"/> says.</param>
    public void Fly(Sprite? picture, int userId, string line, float pace, float height)
    {
        speaker = userId;
        speed = pace;
        hull.Sprite = picture;
        hull.FlipX = pace < 0;
        hull.Object.SetNaturalSize();
        chatTextFrame.Active = line.Length > 0;
        chatText.Text = line;
        // Comes last, since Edge depends on the hull's size and on whether words are shown. A pace
        // of -40 starts at +Edge and moves left.
        Object.AnchoredPosition = new Vector2(-Math.Sign(pace) * Edge, height);
    }

    protected override void OnEnabled() => UserManager.blockedFriendsUpdatedDelegate.Add(this, () =>
    {
        if (UserManager.Instance.IsUserBlocked(speaker)) chatTextFrame.Active = false;
    });

    protected override void OnDisabled() => UserManager.blockedFriendsUpdatedDelegate.RemoveFor(this);

    protected override void OnFrame()
    {
        var place = Object.AnchoredPosition;
        Object.AnchoredPosition = place with { X = place.X + speed * (float)Clock.Current.Delta };
        if (UserManager.Instance.user.UserHasStatus(UserStatus.MutePublicChat)) chatTextFrame.Active = false;
        if (place.X * Math.Sign(speed) > Edge) Object.Destroy();
    }

    /// <summary>
    /// With a parent 800 wide, a hull of 120 and words of 200, this is 400 + 200 = 600.
    /// </summary>
    private float Edge =>
        Object.Parent!.Width / 2 + Math.Max(hull.Object.Width, chatTextFrame.Active ? chatTextFrame.Width : 0);
}
