/*
 * Lists four levels of access, numbered from 0, so Private is the default.
 */
namespace Quorvane.Game;

public enum AccessType
{
    Private, Public, Business, System,
}
