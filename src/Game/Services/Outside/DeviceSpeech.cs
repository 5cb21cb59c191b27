using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Quorvane.Game;

/// <summary>
/// Reads aloud with the system's own command. Texts come from a server: they go through the command's input, never onto
/// its command line, where they could be taken for orders.
/// </summary>
public sealed class DeviceSpeech(Func<string, float, float, ProcessStartInfo>? command = null) : ISpeech, IDisposable
{
    private const int WordsPerMinute = 175, MiddlePitch = 50;

    private const string WindowsVoice = """
        Add-Type -AssemblyName System.Speech
        [Console]::InputEncoding = [Text.Encoding]::UTF8
        $voice = New-Object System.Speech.Synthesis.SpeechSynthesizer
        try {{ $voice.SelectVoiceByHints('NotSet', 'NotSet', 0, [Globalization.CultureInfo]'{0}') }} catch {{ }}
        $voice.Rate = {1}
        $voice.Speak([Console]::In.ReadToEnd())
        """;

    private readonly Func<string, float, float, ProcessStartInfo> command = command ?? OfSystem;
    private string country = "en-US";
    private Process? voice;
    private bool isMissing;

    public void Start(string country) => this.country = country;

    public void Speak(string text, float rate, float pitch)
    {
        Stop();
        if (isMissing) return;
        var start = command(country, rate, pitch);
        start.RedirectStandardInput = true;
        start.RedirectStandardError = true;
        start.CreateNoWindow = true;
        start.StandardInputEncoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        try
        {
            voice = Process.Start(start)!;
            // The speech program may complain about the sound card. Unread complaints would fill the pipe and stop it.
            voice.BeginErrorReadLine();
            using var input = voice.StandardInput;
            input.Write(text);
        }
        catch (Win32Exception)
        {
            isMissing = true;
        }
        catch (IOException)
        {
            // The speech program has already ended.
        }
    }

    public void Stop()
    {
        try
        {
            voice?.Kill(entireProcessTree: true);
        }
        catch (Exception e) when (e is InvalidOperationException or Win32Exception)
        {
            // The speech program is just ending by itself.
        }
        voice?.Dispose();
        voice = null;
    }

    public void Dispose() => Stop();

    /// <summary>
    /// By its full path: a bare name is also looked for in the folder where the game was started, and if others may
    /// write there, it could be a program of theirs.
    /// </summary>
    public static ProcessStartInfo OfSystem(string country, float rate, float pitch)
    {
        string Number(double value) => ((int)Math.Round(value)).ToString(CultureInfo.InvariantCulture);
        if (OperatingSystem.IsWindows())
            return new(Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe"), [
                "-NoProfile", "-NonInteractive", "-Command",
                string.Format(CultureInfo.InvariantCulture, WindowsVoice, country, Number((rate - 1) * 10))
            ]);
        if (OperatingSystem.IsMacOS()) return new("/usr/bin/say", ["-r", Number(WordsPerMinute * rate)]);
        // It may be installed anywhere, and "env" looks only where the system has its programs.
        return new("/usr/bin/env", [
            "espeak-ng", "--stdin", "-v", country, "-s", Number(WordsPerMinute * rate), "-p",
            Number(MiddlePitch * pitch)
        ]);
    }
}
