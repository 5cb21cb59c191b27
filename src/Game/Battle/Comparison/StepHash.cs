namespace Quorvane.Game;

/// <summary>Makes one number from all values that it is given, such as a battle's whole state.</summary>
public sealed class StepHash : StepSink
{
    private const ulong Start = 14695981039346656037, Factor = 0x9E3779B97F4A7C15;

    public ulong Value { get; private set; } = Start;

    public static ulong Of(BattleFrameController frames)
    {
        var hash = new StepHash();
        StepState.Read(frames, hash);
        return hash.Value;
    }

    public override void Begin(string kind, int id) => Mix((ulong)id);
    public override void Add(string name, long number) => Mix((ulong)number);

    // 0 and −0 are the same to every step.
    public override void Add(string name, double number) =>
        Mix((ulong)BitConverter.DoubleToInt64Bits(number == 0 ? 0 : number));
    public override void Add(string name, decimal number) => Mix((ulong)number.GetHashCode());

    private void Mix(ulong number)
    {
        Value = (Value ^ number) * Factor;
        Value ^= Value >> 32;
    }
}
