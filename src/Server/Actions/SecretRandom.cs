using System.Security.Cryptography;

namespace Quorvane.Server;

/// <summary>
/// Draws that nobody can foresee. Those of <see cref="Random"/> itself can be worked out from some thousand earlier
/// ones, and players see what was drawn: names that are free, seeds of battles.
/// </summary>
internal sealed class SecretRandom : Random
{
    private const int Bits = 53;

    public override int Next() => RandomNumberGenerator.GetInt32(int.MaxValue);
    public override void NextBytes(byte[] buffer) => RandomNumberGenerator.Fill(buffer);
    public override void NextBytes(Span<byte> buffer) => RandomNumberGenerator.Fill(buffer);

    /// <summary>A number from 0 to below 1. All draws within limits are based on it.</summary>
    protected override double Sample()
    {
        Span<byte> drawn = stackalloc byte[sizeof(ulong)];
        RandomNumberGenerator.Fill(drawn);
        return (BitConverter.ToUInt64(drawn) >> (64 - Bits)) / (double)(1L << Bits);
    }
}
