/*
 * Opens a small menu beside a chat line, with actions on the line's writer.
 * CellClickedWithMessageID stores the message, sets the buttons, places the menu and fades it in;
 * the button handlers then act on the stored message. chatTab must be set before that, because the
 * placement measures its list. _isShowing is the state that counts: the object itself stays active
 * until the fade-out ends. Handlers whose work finishes later keep their own reference to the
 * message, since the menu may by then belong to another line.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player can do about the writer of a line. It opens beside the line, and points at it.</summary>
public sealed class ChatCellControlPanel : Component, IPopup
{
    private const double FadeTime = 0.1;
    private const int MinLevelToReport = 5;
    private const float FromEdge = 2, ArrowFromEdge = 12;

    public Button friendButton = null!, blockButton = null!, reportButton = null!, shipButton = null!,
        fleetButton = null!, mentionButton = null!;
    public Label friendButtonText = null!, blockButtonText = null!, fleetButtonText = null!;
    public SceneObject arrowIcon = null!;

    /// <summary>The tab whose input field takes a mention.</summary>
    [NotCopied] public ChatTab? chatTab { get; set; }

    /// <summary>
    /// Null only until the first opening. It isn't cleared on hiding, so late answers can still
    /// compare with it.
    /// </summary>
    private QVMessage? _currentSelectedQvMessage;
    private bool _isShowing;

    bool IPopup.IsOpen => _isShowing;

    private static UserManager Users => UserManager.Instance;
    private MenuCover Cover => field ??= new MenuCover(Object, HideControlPanel);
    private OpacityGroup Opacity => Object.GetOrAdd<OpacityGroup>();
    private QVMessage Message => _currentSelectedQvMessage!;

    /// <summary>Shows what can be done about a line, or hides again.</summary>
    public void CellClickedWithMessageID(QVMessage message, SceneObject cell)
    {
        // A click on any line while the menu is open only closes it, even if it is a different
        // line; the next click opens it there.
        if (_isShowing)
        {
            HideControlPanel();
            return;
        }
        _currentSelectedQvMessage = message;
        _isShowing = true;
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Active = true;
        UpdatePanelUI();
        AdjustPosition(cell);
        Cover.Lay();
        Opacity.FadeTo(1, FadeTime);
    }

    void IPopup.Close() => HideControlPanel();

    public void HideControlPanel()
    {
        // Several paths lead here, such as the cover, IPopup.Close and the buttons; a repeated
        // call mustn't remove the cover or start the fade again.
        if (!_isShowing) return;
        _isShowing = false;
        Cover.Remove();
        // The menu may be open again by the end.
        Opacity.FadeTo(0, FadeTime).Then(() => Object.Active = _isShowing);
    }

    public void FriendButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Stops a second request before the answer. Only a failure enables the button again.
        friendButton.Interactable = false;
        var message = Message;
        Users.AddFriend(message.UserId, failure =>
        {
            // The menu may be open for another line by the time of the answer.
            if (Message == message)
            {
                friendButton.Interactable = failure != null;
                friendButtonText.Text = (failure != null ? "Add Friend" : "Added").Translate();
            }
            if (failure != null) AlertController.ShowRefusal(failure);
            else AlertController.ShowAlert("Friend Request Sent".Translate(),
                "A friend request has been sent to {0}".Filled(Markup.Plain(message.UserName)));
        });
    }

    /// <summary>Adds the name to what has been typed, and returns to the field.</summary>
    public void MentionButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (chatTab.OrNull()?.chatTextField.OrNull() is not { } field) return;
        field.Text += $"@{Message.UserName} ";
        field.Focus();
        HideControlPanel();
    }

    public void BlockButtonPressed()
    {
        var message = Message;
        // Read once, before the question, so that the action does what the question said even if
        // the block state changes while it is open.
        var isBlocked = Users.IsUserBlocked(Message.UserId);
        Ask(isBlocked ? "UnBlock" : "Block",
            isBlocked ? "Are you sure you want to unblock {0}?" : "Are you sure you want to block {0}?", () =>
            {
                if (isBlocked) Users.UnBlockUser(message.UserId);
                else Users.BlockUser(message.UserId, message.MessageId, message.UserName);
            });
    }

    /// <summary>Only reports from registered captains of a certain level reach the server.</summary>
    public void ReportButtonPressed()
    {
        var message = Message;
        Ask("Report", "Are you sure you want to report {0}?", () =>
        {
            // Checked only after the player has agreed, so the question itself appears at any
            // level.
            if (CurrentPlayer.Instance.ShipLevel >= MinLevelToReport && Users.user.IsVerifiedAccount)
                Users.ReportUser(message.UserId, message.MessageId);
        });
    }

    public void ViewShipButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MatchStart.Inspect(Message.UserId);
    }

    public void ViewFleetButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HideControlPanel();
        AllianceMenuPanel.Open(Message.AllianceId);
    }

    protected override void OnCreated()
    {
        // Matches _isShowing being false at the start, and lets the first fade begin from nothing.
        Opacity.Alpha = 0;
        Object.Active = false;
    }

    private void UpdatePanelUI()
    {
        var isBlocked = Users.IsUserBlocked(Message.UserId);
        var isFriend = Users.IsCurrentUserFriendsWithUser(Message.UserId);
        // A block takes precedence over friendship in the label, and either one disables the
        // button.
        var friendship = isFriend ? "Already Friends" : "Add Friend";
        friendButtonText.Text = (isBlocked ? "User Blocked" : friendship).Translate();
        friendButton.Interactable = !isBlocked && !isFriend;
        blockButtonText.Text = (isBlocked ? "UnBlock" : "Block").Translate();
        fleetButtonText.Text = (Message.AllianceId != 0 ? "View Fleet" : "No Fleet").Translate();
        fleetButton.Interactable = Message.AllianceId != 0;
    }

    /// <summary>
    /// Hiding is part of the yes callback and comes after the action, so the question alone doesn't
    /// close the menu.
    /// </summary>
    private void Ask(string act, string question, Action yes)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var name = Markup.Plain(Message.UserName);
        AlertController.ShowOptionPanel($"{act.Translate()} {name}?", question.Filled(name),
            () =>
            {
                yes();
                HideControlPanel();
            });
    }

    /// <summary>Beside the line, but inside the list: the arrow keeps pointing at the words.</summary>
    private void AdjustPosition(SceneObject cell)
    {
        // All heights below are in the space of the menu's parent, and place is the menu's centre.
        // With a menu 100 high and a list from -200 to 200, the centre may lie from -148 to 148. A
        // line at 180 puts the menu at 148 and the arrow 32 above its centre.
        var list = chatTab!.chatList!.Object;
        var half = Object.Height / 2;
        var lowest = HeightOf(list, list.Rect.Y) + half + FromEdge;
        var highest = HeightOf(list, list.Rect.YMax) - half - FromEdge;
        var wanted = HeightOf(cell, cell.Rect.Center.Y);
        // Math.Clamp throws if its minimum exceeds its maximum, which would happen in a list too
        // short for the menu and its margins. Math.Max prevents that, and the menu then keeps to
        // the lower limit.
        var place = Math.Clamp(wanted, lowest, Math.Max(lowest, highest));
        // Turns the centre into the position of the pivot: a pivot of 0.5 adds nothing, a pivot of
        // 1 adds half the height.
        Object.LocalPosition = Object.LocalPosition with { Y = place + (Object.Pivot.Y - 0.5f) * Object.Height };
        arrowIcon.AnchoredPosition = arrowIcon.AnchoredPosition with
        {
            Y = Math.Clamp(wanted - place, ArrowFromEdge - half, half - ArrowFromEdge)
        };

        // The list, the line and the menu each measure in their own space, so heights go through
        // world space to become comparable.
        float HeightOf(SceneObject thing, float y)
        {
            var world = thing.ToWorldPoint(new Vector3(0, y, 0));
            return Object.Parent!.ToLocalPoint(new Vector2(world.X, world.Y)).Y;
        }
    }
}
