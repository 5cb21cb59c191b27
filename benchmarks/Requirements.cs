/*
 * Measures how fast requirement texts are parsed and evaluated. Run opens a session, registers a
 * value function for each word the texts use, then times repeated passes over them. An unmet text
 * throws at once, and a rate below the minimum throws a LimitException.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Bench;

/// <summary>
/// Requirements of the usual lengths, each parsed and evaluated from its text: at least 100,000 a second.
/// </summary>
internal sealed class Requirements : IBench
{
    private const int MinRate = 100_000;

    public string Name => "requirements";
    public string Unit => "evaluations/s";

    private static readonly string[] Texts =
    [
        "shiplevel>=5", "item:145x3", "shiplevel >= 5 and item:145x3", "research:7 && room:12>=1",
        "isvip==1 || trophy >= 1000",
        "shiplevel>=4&&(item:12x3||item:13x3)", "gascapacity >= 1000 && mineralcapacity >= 1000 && shiplevel >= 3",
        "!promotion:8",
    ];

    public double Run()
    {
        const int rounds = 2000;
        using var session = new Session();
        using var scope = session.Use();
        // The values have to make each text true: 2000 passes the comparisons, while id 8 gives 0
        // so that "!promotion:8" holds.
        foreach (var word in (string[])
        [
            "shiplevel", "item:", "research:", "room:", "isvip", "trophy", "gascapacity", "mineralcapacity",
            "promotion:"
        ])
            RequirementValues.Current.Add(word, static (_, _, id) => id == 8 ? 0 : 2000);
        var (ship, user) = (new QVShip(), new QVUser());
        var best = Program.Best(20, () =>
        {
            for (var round = 0; round < rounds; round++)
            {
                foreach (var text in Texts)
                {
                    if (!ExpressionHelper.EvaluateExpression(ship, user, text))
                        throw new InvalidOperationException($"\"{text}\" isn't met.");
                }
            }
        });
        // Eight texts in 2000 rounds make 16,000 evaluations, so a best of 160 gives exactly
        // 100,000. Rounding comes before the comparison with MinRate.
        var rate = Math.Round(rounds * Texts.Length / best * 1000);
        return rate >= MinRate ? rate : throw new LimitException($"Too slow: {rate} evaluations a second.");
    }
}
