namespace Quorvane.Game;

public static class RecordContainers
{
    extension<T>(T) where T : RecordContainer
    {
        /// <summary>Reads a container from a text; null if it is another document.</summary>
        public static T? LoadFromText(string text)
        {
            using var reader = XmlReading.Open(text);
            reader.MoveToContent();
            return reader.LocalName == XmlPlan.Of(typeof(T)).RootName ? QVObject.Read<T>(reader) : null;
        }
    }
}
