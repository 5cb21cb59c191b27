namespace Quorvane.Game;

/// <summary>A list of records as one document: the items stand directly under its element.</summary>
public abstract class RecordContainer : QVObject;

/// <summary>One with a version: design tables and players' collections.</summary>
public abstract class DesignAbstractContainer : RecordContainer
{
    [XmlName("version")] public int Version { get; set; }
}

public static class RecordContainers
{
    extension<T>(T) where T : RecordContainer
    {
        /// <summary>The container that a text holds; none when it is another document.</summary>
        public static T? LoadFromText(string text)
        {
            using var reader = XmlReading.Open(text);
            reader.MoveToContent();
            return reader.LocalName == XmlPlan.Of(typeof(T)).RootName ? QVObject.Read<T>(reader) : null;
        }
    }
}
