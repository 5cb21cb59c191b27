/*
 * Lists rules for showing something. They exclude each other: combining 1 and 2 gives AlwaysShow,
 * 3.
 */
namespace Quorvane.Game;

public enum VisibilityFlags
{
    None, HideWhenNotSatisfied, ShowWhenNotSatisfied, AlwaysShow, AlwaysHide,
}
