/*
 * Names two ways of fitting, with ZoomOut as the default.
 */
namespace Quorvane.Game;

public enum FitType
{
    ZoomOut, ZoomIn,
}
