namespace Quorvane.Server;

internal sealed partial class World
{
    private readonly CancellationTokenSource end = new();
    private Task? copying;

    /// <summary>Called outside any turn when a copy has ended: <see cref="EndCopy"/> needs one.</summary>
    public Action WhenCopied { private get; set; } = static () => { };

    /// <summary>
    /// Begins to copy the world, while calls go on. Changes so far are committed first: in the middle of a transaction
    /// the database can't move the companion's changes into its file.
    /// </summary>
    public void Copy()
    {
        if (copying != null) return;
        Commit();
        copying = WorldCopies.Make(store, file, end.Token);
        copying.ContinueWith(_ => WhenCopied(), TaskScheduler.Default);
    }

    /// <summary>Fails if the copy has.</summary>
    public void EndCopy()
    {
        var ended = copying!;
        copying = null;
        store.Wake();
        ended.GetAwaiter().GetResult();
    }

    /// <summary>Stops the copy: closing the world writes into the file that it reads.</summary>
    private void StopCopy()
    {
        end.Cancel();
        if (copying != null) Task.WhenAny(copying).Wait();
        end.Dispose();
    }
}
