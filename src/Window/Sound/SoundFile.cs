using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>The bytes of a sound. Their beginning tells the kind: names from a server needn't.</summary>
internal sealed unsafe class SoundFile(byte[] bytes)
{
    public string Kind { get; } = KindOf(bytes);

    /// <summary>The length in seconds; 0 for a broken file.</summary>
    public double Length
    {
        get
        {
            using var opened = new Opened(this);
            return opened.IsValid ? Raylib.GetMusicTimeLength(opened.Music) : 0;
        }
    }

    /// <summary>One reader of the bytes, which stay where they are for as long as it reads.</summary>
    internal sealed class Opened : IDisposable
    {
        private GCHandle pin;

        public Opened(SoundFile file)
        {
            if (file.Size == 0) return;
            pin = GCHandle.Alloc(file.Bytes, GCHandleType.Pinned);
            fixed (byte* kind = System.Text.Encoding.ASCII.GetBytes(file.Kind + '\0'))
                Music = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, (byte*)pin.AddrOfPinnedObject(), file.Size);
            IsValid = Raylib.IsMusicValid(Music);
        }

        public Music Music;
        public bool IsValid { get; }

        public void Dispose()
        {
            if (IsValid) Raylib.UnloadMusicStream(Music);
            if (pin.IsAllocated) pin.Free();
        }
    }

    private static string KindOf(ReadOnlySpan<byte> file)
    {
        if (file.StartsWith("OggS"u8)) return ".ogg";
        return file.StartsWith("RIFF"u8) ? ".wav" : ".mp3";
    }

    private byte[] Bytes => bytes;
    private int Size => bytes.Length;
}
