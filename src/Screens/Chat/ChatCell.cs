using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A line of a conversation: others speak from the left, the player from the right.</summary>
public class ChatCell : EnhancedScrollCellController<QVMessage>
{
    private const int LongAgo = 100;

    public Speech theirs = null!;
    public Speech own = null!;

    /// <summary>The line shown.</summary>
    public QVMessage QvMessageModel => Row;

    protected virtual bool shouldShowAllianceDetails => Row.AllianceId != 0;

    protected virtual bool IsOwn => Row.UserId == UserManager.Instance.user.Id;

    protected Speech Spoken => IsOwn ? own : theirs;

    protected override void UpdateUI() => Speak();

    /// <summary>Lets a line that has just come appear.</summary>
    public void Appear()
    {
        if (Spoken.Object.Active) Spoken.Appear();
    }

    /// <summary>A line gets older while it is being read. The lines of replays don't show their age.</summary>
    public void GrowOlder()
    {
        if (Spoken.time.Text.Length > 0) Spoken.time.Text = Age(Row, twoWeekCap: true);
    }

    protected void Speak(Color? color = null, Color? nameColor = null)
    {
        own.Object.Active = IsOwn;
        theirs.Object.Active = !IsOwn;
        Spoken.Show(Row, Row.ShownText, Age(Row, twoWeekCap: true), shouldShowAllianceDetails, color, nameColor);
        if (IsVeryOld(Row)) Spoken.time.Color = Markup.Red;
    }

    /// <summary>Very old lines show their age in red.</summary>
    public static bool IsVeryOld(QVMessage message) =>
        (SharedManager.CurrentTime() - message.MessageDate).TotalDays > LongAgo;

    public static string Age(QVMessage message, bool twoWeekCap) =>
        SharedManager.ConvertTimeToChatDateString(
            Math.Max(0, (int)(SharedManager.CurrentTime() - message.MessageDate).TotalSeconds), twoWeekCap);
}
