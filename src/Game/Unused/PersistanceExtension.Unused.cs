using System.Runtime.Serialization;
using System.Xml;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class PersistanceExtension
{
    /// <summary>The records in one element, named after their class in the plural.</summary>
    public static string Serialize<T>(this IEnumerable<T> items) where T : PersistanceObject
    {
        var name = Plural(typeof(T).Name);
        return $"<{name}>{string.Concat(items.Select(item => item.Serialize()))}</{name}>";
    }

    /// <summary>A copy of the value and of everything that it refers to.</summary>
    public static T DeepClone<T>(this T a)
    {
        var serializer = new DataContractSerializer(typeof(T),
            new DataContractSerializerSettings
            {
                PreserveObjectReferences = true, DataContractResolver = new AnyClass()
            });
        using var stream = new MemoryStream();
        using (var writer = XmlDictionaryWriter.CreateBinaryWriter(stream, dictionary: null, session: null,
            ownsStream: false))
            serializer.WriteObject(writer, a);
        stream.Position = 0;
        using var reader = XmlDictionaryReader.CreateBinaryReader(stream, XmlDictionaryReaderQuotas.Max);
        return (T)serializer.ReadObject(reader)!;
    }

    private static string Plural(string name) => name switch
    {
        _ when name.EndsWith('y') => name[..^1] + "ies",
        _ when name.EndsWith("ch", StringComparison.Ordinal) || name.EndsWith('s') => name + "es",
        _ => name + "s",
    };

    /// <summary>Names each class in full. The copy never leaves the process, so no foreign text can name one.</summary>
    private sealed class AnyClass : DataContractResolver
    {
        private const string OwnNamespace = "class";

        public override bool TryResolveType(Type type, Type? declaredType, DataContractResolver known,
            out XmlDictionaryString? typeName, out XmlDictionaryString? typeNamespace)
        {
            if (known.TryResolveType(type, declaredType, null!, out typeName, out typeNamespace)) return true;
            var names = new XmlDictionary();
            typeName = names.Add(XmlConvert.EncodeLocalName(type.AssemblyQualifiedName!));
            typeNamespace = names.Add(OwnNamespace);
            return true;
        }

        public override Type? ResolveName(string typeName, string? typeNamespace, Type? declaredType,
            DataContractResolver known) =>
                typeNamespace == OwnNamespace
                    ? Type.GetType(XmlConvert.DecodeName(typeName)!)
                    : known.ResolveName(typeName, typeNamespace, declaredType, null!);
    }
}
