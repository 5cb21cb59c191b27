/*
 * Lists the roles of a contributor; None is the default value.
 */
namespace Quorvane.Game;

public enum Contributor
{
    None, Mod, Translator, CommunityManager,
}
