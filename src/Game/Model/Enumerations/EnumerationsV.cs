/*
 * Names value sources and visibility rules, numbered from zero.
 */
namespace Quorvane.Game;

public enum ValueSourceType
{
    Db, GoogleSheets, Invalid,
}

/// <summary>
/// AlwaysShow is 3 as a choice of its own, not the two before it combined.
/// </summary>
public enum VisibilityFlags
{
    None, HideWhenNotSatisfied, ShowWhenNotSatisfied, AlwaysShow, AlwaysHide,
}
