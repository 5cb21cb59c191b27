namespace Quorvane.Game;

/// <summary>
/// Every chance in a battle. The numbers follow from its seed and the frame, so everybody who runs it draws the same. Those of
/// the counter also follow from the order of the draws.
/// </summary>
public sealed partial class BattleFrameController
{
    private const int Spread = 123;

    private int randomGeneratorIndex;

    // Many draws fall into one frame. Their costly part is the same, so it is kept.
    private int drawnFor = int.MinValue, drawn;

    public int GetRandomNumber(int frame, int randomSeed, int mod, bool useCount, int id, int index) =>
        useCount ? BattleMath.Remainder(unchecked(randomSeed + ++randomGeneratorIndex + frame * Spread), mod) : Shuffle(frame, randomSeed, mod, id, index);

    public int GetRandomNumberWithCurrentFrame(int mod, int id, int index) => Shuffle(currentFrame, CurrentBattle!.RandomSeed, mod, id, index);

    public int GetRandomNumberWithCurrentFrameByGlobalIndex(int mod)
    {
        var seed = CurrentBattle!.RandomSeed;
        return BattleMath.Remainder(unchecked((currentFrame + seed) * (seed + ++randomGeneratorIndex)), mod);
    }

    /// <summary>The entry that a draw among <c>list.Count</c> means; large seeds draw below 0.</summary>
    public static T? At<T>(List<T> list, int drawn) where T : class => list.Count == 0 ? null : list[drawn < 0 ? drawn + list.Count : drawn];

    private int Shuffle(int frame, int seed, int mod, int id, int index)
    {
        var number = unchecked(frame + seed + index);
        if (number != drawnFor)
        {
            drawnFor = number;
            drawn = BattleMath.ToInt(BattleMath.Pow(number, 1.1) * Spread);
        }
        return BattleMath.Remainder(unchecked(seed + drawn + id), mod);
    }
}
