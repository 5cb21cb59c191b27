/*
 * Builds one line that names the version, the commit and the system, from the informational
 * version in the assembly and from the runtime.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Quorvane.Game;

public static class BuildInfo
{
    public const int BUILD_NUMBER = 17284;

    private const int CommitLetters = 8;

    /// <summary>For logs, which players send: many commits have the same version.</summary>
    public static string Whole
    {
        get
        {
            // "1.4.0+0123456789ab" gives "1.4.0" and "0123456789ab". The assembly must carry the
            // attribute, since a missing one isn't handled.
            var parts = typeof(BuildInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!
                .InformationalVersion.Split('+');
            // The example ends as ", commit 01234567"; a shorter commit stays whole, and without a
            // plus sign the part is left out.
            var commit = parts.Length > 1 ? $", commit {parts[1][..Math.Min(CommitLetters, parts[1].Length)]}" : "";
            return $"Quorvane {parts[0]}{commit}, on {RuntimeInformation.OSDescription}, {RuntimeInformation.OSArchitecture}";
        }
    }
}
