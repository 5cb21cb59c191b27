namespace Quorvane.Game;

/// <summary>
/// All random numbers of a battle. They follow from its seed and the frame, so every device draws the same. Those of
/// the counter also depend on how many were drawn before.
/// </summary>
public sealed partial class BattleFrameController
{
    private const int Spread = 123;

    private int randomGeneratorIndex;

    // Many draws fall into one frame. Their costly part is the same, so it is kept.
    private int? drawnFor;
    private int drawn;

    public int GetRandomNumber(int frame, int randomSeed, int mod, bool useCount, int id = 0, int index = 0)
    {
        if (!useCount) return Shuffle(frame, randomSeed, mod, id, index);
        randomGeneratorIndex++;
        return BattleMath.Remainder(unchecked(randomSeed + randomGeneratorIndex + frame * Spread), mod);
    }

    public int GetRandomNumberWithCurrentFrame(int mod, int id = 0, int index = 0) =>
        Shuffle(currentFrame, CurrentBattle!.RandomSeed, mod, id, index);

    public int GetRandomNumberWithCurrentFrameByGlobalIndex(int mod)
    {
        var seed = CurrentBattle!.RandomSeed;
        randomGeneratorIndex++;
        return BattleMath.Remainder(unchecked((currentFrame + seed) * (seed + randomGeneratorIndex)), mod);
    }

    /// <summary>
    /// The entry that a random number chooses. Large seeds lead to numbers below 0, which count from the end.
    /// </summary>
    public static T? At<T>(List<T> list, int number)
        where T : class => list.Count == 0 ? null : list[number < 0 ? number + list.Count : number];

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
