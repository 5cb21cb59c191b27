using System.Runtime.CompilerServices;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>A game with a data folder of its own, logged in to a server.</summary>
internal sealed class AccountDevice : IDisposable
{
    private readonly TestGame game = new();
    private readonly Hand hand;

    public AccountDevice(string server)
    {
        ServerAddress.Current = server;
        hand = new Hand(game);
        Stage = StageScene.Make();
        LogIn();
    }

    public StageScene Stage { get; }

    /// <summary>The text of the alert that is open; null when there is none.</summary>
    public string? Alert => World.Current.Find<AlertPanel>() is { } panel && panel.IsOpen() ? panel.message.Text : null;

    /// <summary>What the player does on this device.</summary>
    public T On<T>(Func<AccountDevice, T> act)
    {
        using var scope = game.Session.Use();
        return act(this);
    }

    public void On(Action<AccountDevice> act) => On(device =>
    {
        act(device);
        return true;
    });

    public int LogIn() => Ask<int>(done => UserManager.Instance.DownloadUserLogin((message, success, _) =>
    {
        Assert.True(success, message);
        done(UserManager.Instance.user.Id);
    }));

    /// <summary>Waits for the answer of one call.</summary>
    public T Ask<T>(Action<Action<T>> call)
    {
        (bool IsThere, T? Value) answer = default;
        call(value => answer = (true, value));
        game.Until(() => answer.IsThere);
        return answer.Value!;
    }

    /// <summary>Why the server has refused; null when it hasn't.</summary>
    public string? Refusal(Action<Action<QVServerMessage?>> call) => Ask(call)?.Message;

    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "") =>
        game.Until(condition, awaited: awaited);

    /// <param name="whilePressed">Runs before the finger is lifted.</param>
    public void Click(Component thing, Action? whilePressed = null)
    {
        // A panel that is still opening moves away from below the pointer.
        game.Frames(30);
        hand.Press(Hand.Middle(thing.Object));
        whilePressed?.Invoke();
        hand.Release();
    }

    /// <summary>One after another, as quickly as somebody types.</summary>
    public void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys) hand.Key(key);
    }

    public string TakeAlert()
    {
        game.Until(() => Alert != null);
        var text = Alert!;
        AlertController.HideAlert();
        return text;
    }

    public void Dispose()
    {
        using var scope = game.Session.Use();
        game.Dispose();
    }
}
