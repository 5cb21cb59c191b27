/*
 * Fills the shared infoItemsDictionary with built-in news, using each entry's place in the array
 * as its id, so the first is 0 and the last 3. Titles and texts are translated while the items are
 * built, and the results are stored, not the source texts.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

public sealed partial class WhatsNewMenuPanel
{
    /// <summary>News that the game brings itself; a login shows only the server's.</summary>
    public static void SetUpTempNewsItems()
    {
        (string Title, int SpriteId, string Text)[] news =
        [
            ("AI Books", 12650,
                "<size=16>Want to up your combat tactics, but can't quite wrap your head around AI programming?</size>\n\nWorry no more, with our new range of AI books! Just select them in your crew's AI menu, to quickly and easily access a wide variety of different combat options."),
            ("Stardust Memories", 12651,
                "<size=16>Holds overburdened by junk? Turn your troublesome trash back into the raw building blocks of matter; Stardust!</size>\n\nJust dump your unused items out into the void, and you'll recoup some of their value in the form of Stardust, which can be turned right back into new items."),
            ("Objectives", 12652,
                "<size=16>Stay busy with the new objectives system, which you can find in the ladder menu.</size>\n\nComplete daily and weekly personal challenges to earn rewards, and work together with your fellow captains to complete sprawling community objectives."),
            ("Roads Between the Stars", 12653,
                "<size=16>The galaxy is open: travel from star to star, explore them, and win them for your fleet.</size>\n\nEvery fortnight the series \"Star Roads\" brings another event to the map, with missions and rewards of its own."),
        ];
        // TryAdd leaves an item already stored under an id as it is, so calling this again neither
        // replaces entries nor translates them anew. Titles are translated before they are
        // capitalised, because the lookup needs the text as written above. Inserting news in the
        // middle shifts the ids after it.
        for (var id = 0; id < news.Length; id++) infoItemsDictionary.TryAdd(id, new QVInfoItem
        {
            InfoItemId = id, Title = $"<i>{news[id].Title.Translate().Capitals()}</i>",
            Description = news[id].Text.Translate(), SpriteId = news[id].SpriteId, ShipLevelRequirement = 4,
        });
    }
}
