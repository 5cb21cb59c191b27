using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A conversation, read from its end. While the player reads further up, a button counts what has been said since.
/// </summary>
public sealed class MessageList : EnhancedScrollPanelController<QVMessage>
{
    private const float ScrolledUp = 0.1f, Pulse = 1.2f;
    private const double PulseTime = 0.25, OlderEvery = 20;

    private int countNewMessages;

    public Button newest = null!;

    /// <summary>Raised for a tap on a line, with its cell.</summary>
    public Signal<(QVMessage Message, SceneObject Cell)> Tapped { get; } = new();

    public IEnumerable<QVMessage> Messages => modelData.Select(static row => row.modelData);

    public void Fill(IEnumerable<QVMessage> messages)
    {
        Show([.. messages]);
        ShowCountOfNew(0);
    }

    /// <summary>Shows the same conversation after a change. A player who is reading further up stays there.</summary>
    public void Refresh(IEnumerable<QVMessage> messages)
    {
        var isRead = scroller.IsAtEnd;
        var place = scroller.Along;
        Show([.. messages]);
        if (!isRead) scroller.Along = Math.Min(place, scroller.Farthest);
    }

    /// <summary>
    /// Adds what was just said. The answer to the player's own
    /// words can come after later ones: each line takes its place.
    /// </summary>
    public void Add(QVMessage message)
    {
        if (modelData.Exists(row => row.modelData == message)) return;
        var isRead = scroller.IsAtEnd;
        AddCell(message, checkFilters: false,
            at: message.isTimeStamp ? null : 1 + modelData.FindLastIndex(row => IsBefore(row.modelData, message)));
        // A time stamp between the lines is no new message.
        if (!isRead) ShowCountOfNew(countNewMessages + (message.isTimeStamp ? 0 : 1));
        else scroller.CellOf(modelData.FindIndex(row => row.modelData == message))?.Get<ChatCell>()?.Appear();
    }

    public void ResetToBottom()
    {
        scroller.StopMovement();
        scroller.Along = scroller.Farthest;
        ShowCountOfNew(0);
    }

    private static bool IsBefore(QVMessage one, QVMessage other) =>
        (one.MessageDate, one.MessageId).CompareTo((other.MessageDate, other.MessageId)) < 0;

    protected override void CellClicked(EnhancedScrollCellController<QVMessage> host) =>
        Tapped.Raise((host.cellData.modelData, host.Object));

    protected override void OnCreated()
    {
        base.OnCreated();
        newest.Clicked.Add(this, ResetToBottom);
        scroller.Scrolled.Add(this, place =>
        {
            if (place.Y < ScrolledUp) ShowCountOfNew(0);
        });
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Run(GrowOlder());
    }

    private IEnumerator<Wait> GrowOlder()
    {
        while (true)
        {
            yield return Wait.Seconds(OlderEvery);
            foreach (var cell in Object.GetAll<ChatCell>(includeInactive: false)) cell.GrowOlder();
        }
    }

    private void ShowCountOfNew(int count)
    {
        var isMore = count > countNewMessages;
        countNewMessages = count;
        newest.Object.Active = count > 0;
        if (count == 0) return;
        var text = newest.Object.GetAll<Label>().First();
        text.Text = (Get<ChatSilence>()!.channel == ChatChannel.Market
            ? "{0} new item(s)"
            : "{0} new message(s)").Filled(count);
        if (isMore)
            text.Object.ScaleTo(new Vector3(Pulse, Pulse, 1), PulseTime).With(Ease.QuadOut)
                .Then(() => text.Object.ScaleTo(Vector3.One, PulseTime));
    }
}
