/*
 * Lists the steps of research, from not started to completed.
 */
namespace Quorvane.Game;

public enum ResearchState
{
    None, Researching, Completed,
}
