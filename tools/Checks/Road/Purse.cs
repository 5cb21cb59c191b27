namespace Quorvane.Checks;

/// <summary>Where players get Vorazir without buying any.</summary>
internal enum Purse { Others, Tasks, Events, Gifts, Adverts, Sales, Fleet, Tournament }
