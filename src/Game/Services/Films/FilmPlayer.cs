/*
 * Streams a film over HTTP and shows its pictures at the film's own rate. Prepare starts a
 * background task that unpacks pictures into a fixed set of buffers; OnFrame takes the due ones on
 * the game's side, starts their sounds and draws the newest. The buffers circle through two
 * channels: Read takes them from free and hands them over in ready, and OnFrame gives them back.
 * When free is empty, Read waits, which limits how far it runs ahead. Call Prepare before Play;
 * Stop, also called on destruction, ends both sides.
 */
using System.IO.Compression;
using System.Numerics;
using System.Threading.Channels;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shows a <see cref="Film"/> in the image on the same object while the rest is still on its way.</summary>
public sealed class FilmPlayer : Component, IVideo
{
    /// <summary>Pictures that are unpacked ahead of time.</summary>
    private const int Ahead = 30;

    /// <summary>How far the film may extend beyond the window, as a fraction of a step in size.</summary>
    private const float Beyond = 0.25f;

    private const float MusicFade = 0.4f;
    /// <summary>
    /// Applies to each wait for the network separately, not to the whole download.
    /// </summary>
    private static readonly TimeSpan SilenceTimeout = TimeSpan.FromSeconds(15);

    private readonly CancellationTokenSource stop = new();
    private readonly Channel<byte[]> free = Channel.CreateUnbounded<byte[]>(),
        ready = Channel.CreateUnbounded<byte[]>();
    private Task? reading;
    private Action? failed;
    /// <summary>
    /// Written by the background task and read in OnFrame, hence volatile. It is null until the
    /// header has been read.
    /// </summary>
    private volatile Film? film;
    private Texture? texture;
    private bool plays;
    /// <summary>
    /// Counts the pictures taken so far, which is also the number of the next one.
    /// </summary>
    private int shown;

    public bool IsPlaying => plays && shown > 0;
    public double Position { get; private set; }
    public double Length => film?.Length ?? 0;

    private Image Picture => Get<Image>()!;

    /// <param name="url">A path below the address of the game's files, with or without that address.</param>
    public void Prepare(string url, Action failed)
    {
        this.failed = failed;
        var client = FileTransfer.Http;
        var files = Configuration.AssetDownloadUrl;
        var address = url.StartsWith(files, StringComparison.Ordinal) ? url : files + url;
        reading = Task.Run(() => Read(client, address));
    }

    public void Play() => plays = true;

    public void Stop()
    {
        plays = false;
        stop.Cancel();
    }

    protected override void OnDestroyed() => Stop();

    protected override void OnFrame()
    {
        // A reading that Stop cancelled has no Exception, so only real failures and timeouts get
        // here. Clearing the task keeps the failure from being reported again in the next frame.
        if (reading?.Exception is { } trouble)
        {
            reading = null;
            Log.Warning($"The film can't be loaded: {trouble.InnerException!.Message}");
            failed?.Invoke();
        }
        if (!plays || film == null) return;
        Position += Clock.Current.Delta;
        byte[]? last = null;
        // After a slow frame several pictures can be due. At 30 pictures a second, a first frame
        // of 0.1 seconds takes pictures 0 to 3 and draws only 3. The sounds of skipped pictures
        // still start.
        while (shown <= Position * film.Rate && ready.Reader.TryRead(out var next))
        {
            if (last != null) free.Writer.TryWrite(last);
            last = next;
            foreach (var sound in film.Sounds)
                if (sound.Picture == shown) PlaySound(sound);
            shown++;
        }
        // The film's time stands still until the next picture has come.
        Position = Math.Min(Position, (double)shown / film.Rate);
        if (last == null) return;
        Show(film, last);
        // Only now may the buffer go back: Show has copied its pixels, and Read overwrites
        // whatever it finds in free.
        free.Writer.TryWrite(last);
    }

    private async Task Read(HttpClient client, string address)
    {
        // Returns as soon as the headers are there, so that pictures can be shown while the body
        // is still arriving.
        using var reply = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, stop.Token)
            .WaitAsync(SilenceTimeout);
        reply.EnsureSuccessStatusCode();
        await using var pictures =
            new BrotliStream(await reply.Content.ReadAsStreamAsync(stop.Token), CompressionMode.Decompress);
        var head = await Film.Read(pictures, stop.Token).WaitAsync(SilenceTimeout);
        film = head;
        for (var i = 0; i < Ahead; i++) free.Writer.TryWrite(new byte[head.BytesPerPicture]);
        for (var i = 0; i < head.Count; i++)
        {
            // This wait has no timeout, since a film that is prepared but not yet playing gives no
            // buffers back.
            var next = await free.Reader.ReadAsync(stop.Token);
            await pictures.ReadExactlyAsync(next, stop.Token).AsTask().WaitAsync(SilenceTimeout);
            ready.Writer.TryWrite(next);
        }
    }

    private static void PlaySound(Film.Sound sound)
    {
        if (sound.IsMusic) SoundManager.Instance.PlayMusic(sound.Name, sound.Volume, MusicFade);
        else SoundManager.Instance.PlaySound(sound.Name, volMod: sound.Volume);
    }

    private void Show(Film head, byte[] picture)
    {
        if (texture == null)
        {
            texture = Texture.FromPixels("Film", new PixelBuffer(head.Width, head.Height));
            Picture.Sprite = new Sprite { Texture = texture, Width = head.Width, Height = head.Height };
            Picture.Color = Color.White;
        }
        var pixels = texture.Pixels!.Data;
        for (int i = 0, at = 0; i < pixels.Length; i++, at += 3)
            pixels[i] = new(picture[at], picture[at + 1], picture[at + 2]);
        texture.Changed();

        // The film's pixels grow by whole steps, as all pixels of the game do.
        var (size, window) = (new Vector2(head.Width, head.Height), Screen.Current.Size);
        // A film of 640 by 360 in a window of 1200 by 700 fits 1.875 times; with the allowance
        // that makes 2, so it is 1280 wide and 80 pixels are cut off.
        var step = Math.Max(1, MathF.Floor(Math.Min(window.X / size.X, window.Y / size.Y) + Beyond));
        Object.SetAnchors(new(0.5f), new(0.5f));
        Object.AnchoredPosition = default;
        // The step counts window pixels, while Size is in the canvas's units, hence the division.
        Object.Size = size * step / Canvas.RootOf(Object)!.ScaleFactor;
    }
}
