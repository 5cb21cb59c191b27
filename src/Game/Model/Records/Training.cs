/*
 * Pairs a stat to train with a number of seconds; the empty constructor leaves both at their
 * defaults.
 */
namespace Quorvane.Game;

public class Training
{
    public Training() { }

    public Training(TrainingStat trainingStat, int seconds)
    {
        TrainingStat = trainingStat;
        Seconds = seconds;
    }

    public TrainingStat TrainingStat { get; set; }
    public int Seconds { get; set; }
}
