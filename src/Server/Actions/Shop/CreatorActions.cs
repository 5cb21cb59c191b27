/*
 * Stores the creator whom a player supports, with the time of the choice; an unknown code is
 * refused before anything changes, so the earlier choice stays.
 */
namespace Quorvane.Server;

/// <summary>Players support those who make things for the game.</summary>
internal static class CreatorActions
{
    [Action("/UserService/SetCreatorCode")]
    public static Reply Support(Ask ask)
    {
        var code = ask.Text("creatorCode");
        if (ask.World.Designs.CreatorOf(code) == null) throw new Refusal("This code isn't valid.");
        ask.Player.CreatorCode = code;
        ask.Player.CreatorSupportDate = ask.Now;
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }
}
