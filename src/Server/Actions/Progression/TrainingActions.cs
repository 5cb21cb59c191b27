using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The gym. What training brings is drawn when it begins, and added when a call ends it. Guests train aboard a starbase
/// only: what they learn leaves with them.
/// </summary>
internal static class TrainingActions
{
    [Action("/TrainingService/AddTraining", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Begin(Ask ask)
    {
        var member = Crews.Named(ask);
        var design =
            Designs.Find<TrainingDesign>(ask.Int("trainingDesignId")) ?? throw new Refusal("This training is unknown.");
        if (member.TrainingDesignId != 0) throw new Refusal(QVCharacter.Trains);
        // Unavailable crew is still in its egg.
        if (!member.IsAvailable || (member.IsBorrowedCrew && !ask.IsStarbase))
            throw new Refusal("Requirements not met.");
        var gym = ask.Ship.QVMainRooms.FirstOrDefault(room => room.RoomId == member.RoomId && member.RoomId != 0
            && room.RoomStatus == RoomStatus.Normal);
        if (gym?.RoomDesign is not { RoomType: RoomType.Training } room
                || !TrainingManager.GetTrainingsFor(room).Contains(design))
            throw new Refusal("Requirements not met.");
        ask.Pay(design.Cost);

        var gains = Trainings.Spread(ask, Trainings.Draw(ask, member, design), design.Duration);
        // Fatigue falls over time once training has ended. The new end would undo the fall so far.
        member.Fatigue = member.CurrentFatigue;
        member.TrainingDesignId = design.TrainingDesignId;
        member.TrainingEndDate = ask.Now.AddSeconds(design.Duration);
        member.TrainingDataString = JsonSerializer.Serialize(gains);
        ask.Save(member);
        return new Reply { member };
    }

    /// <summary>The training with only the gains so far, beside the old values: the game adds them.</summary>
    [Action("/TrainingService/GetTrainingUpdate", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Look(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.TrainingDesign is { } training)
        {
            var run = Elapsed(ask, member, training);
            member.TrainingDataString =
                JsonSerializer.Serialize(member.TrainingData.Where(gained => gained.Seconds <= run));
        }
        return new Reply { member };
    }

    /// <summary>Finishes training. A second call finds nothing more to do.</summary>
    [Action("/TrainingService/FinishTraining", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Finish(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.TrainingDesign is not { } training) return new Reply { member };
        if (member.TrainingTimeRemaining > Due.Grace) throw new Refusal(QVCharacter.Trains);
        return Complete(ask, member, training);
    }

    /// <summary>Ends training early. Half of the price comes back.</summary>
    [Action("/TrainingService/CancelTraining", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Cancel(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.TrainingDesign is not { } training) return new Reply { member };
        if (member.TrainingTimeRemaining <= Due.Grace) return Complete(ask, member, training);
        Trainings.End(ask, member, training, Elapsed(ask, member, training));
        var reply = new Reply { member };
        foreach (var part in training.Cost.Where(static part => Prices.Refund(part.quantity) > 0))
            reply.Add(ask.Give(new QVResourceGroup(part) { quantity = Prices.Refund(part.quantity) }));
        reply.Add(ask.Player);
        return reply;
    }

    [Action("/TrainingService/SpeedUpTrainingUsingCredits", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Rush(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.TrainingDesign is { } training)
        {
            if (member.TrainingTimeRemaining > 0)
                ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(member.TrainingTimeRemaining, Haste.Training));
            Complete(ask, member, training);
        }
        return new Reply { member, ask.Player };
    }

    /// <summary>Shortens training with stored boost. If its time is up, it ends without using any.</summary>
    [Action("/TrainingService/SpeedUpTrainingUsingBoostGauge", Right = nameof(AlliancePermissions.canSpeedUpBuild))]
    public static Reply Boost(Ask ask)
    {
        var member = Crews.Named(ask);
        if (member.TrainingDesign is { } training)
        {
            if (member.TrainingTimeRemaining > 0)
            {
                var used = ask.SpendBoost(member.TrainingTimeRemaining);
                member.TrainingEndDate = member.TrainingEndDate.AddSeconds(-used);
            }
            if (member.TrainingTimeRemaining <= Due.Grace) Complete(ask, member, training);
            else ask.Save(member);
        }
        return new Reply { ask.Player, member };
    }

    private static Reply Complete(Ask ask, QVMainCharacter member, TrainingDesign training)
    {
        Trainings.End(ask, member, training, training.Duration);
        ask.Count(ObjectiveType.Train);
        return new Reply { member };
    }

    private static double Elapsed(Ask ask, QVMainCharacter member, TrainingDesign training) =>
        (ask.Now - member.TrainingEndDate).TotalSeconds + training.Duration;
}
