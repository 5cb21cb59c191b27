/*
 * Schedules reminders through the device's service and mirrors them in a JSON file, so that they
 * can be scheduled anew at the next start. InitializeNotifications clears the service, reads the
 * file and schedules what still lies ahead. After that, sending and cancelling change the service
 * and both dictionaries, then write the file. The service's ids hold for one run only: stored ids
 * are ignored on loading and replaced by new ones.
 */
using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class NotificationController
{
    /// <summary>Keeps a record of what the device was asked to show, so that the next run can ask again.</summary>
    public sealed class AndroidNotificationHandler : NotificationHandler
    {
        private const string Channel = "qvs-notifications";

        /// <summary>
        /// The record consists of public fields, which the serializer leaves out unless
        /// IncludeFields is set.
        /// </summary>
        private static readonly JsonSerializerOptions Form = new()
        {
            WriteIndented = true, IncludeFields = true, AllowTrailingCommas = true,
            Converters = { new TypeByNameOrNumber() }
        };

        private readonly IReminderService service = OutsideServices.Reminders;
        private readonly string filePath =
            Path.Combine(DataFiles.Folder, "localNotifications.json");
        /// <summary>
        /// Leads from kind and identifier to the service's id, by which the second dictionary finds
        /// the record. An entry must be added to or removed from both together; only the second is
        /// saved.
        /// </summary>
        private readonly Dictionary<(NotificationType Type, int Identifier), int> idDictionary = [];
        private readonly Dictionary<int, AndroidNotificationRecord> notificationDictionary = [];

        public AndroidNotificationHandler()
        {
            service.RegisterGroup("Main", "Main notifications");
            service.RegisterChannel(Channel, "Quorvane Notifications", "Default local notifications for Quorvane",
                "Main", importance: 3);
        }

        public void InitializeNotifications()
        {
            // The data must stay here: clearing it would save an empty dictionary over the file
            // that Load is about to read.
            CancelAllNotifications(clearData: false);
            if (Load() is not { } stored) return;
            idDictionary.Clear();
            notificationDictionary.Clear();
            // Reminders whose date has passed are dropped, and the Save below removes them from
            // the file too.
            foreach (var record in stored.Where(static r => r.date > Clock.Current.DeviceUtc)) Schedule(record);
            Save();
        }

        public void SendNotification(string title, string message, DateTime date, NotificationType type, int identifier)
        {
            // Cancelling first keeps a single reminder for each kind and identifier. Otherwise the
            // new id would replace the old one in idDictionary, and the old reminder could no
            // longer be cancelled.
            CancelNotification(type, identifier);
            Schedule(new AndroidNotificationRecord
            {
                type = type, identifier = identifier, title = title, message = message, date = date
            });
            Save();
        }

        public void CancelNotification(NotificationType type, int identifier)
        {
            // Cancelling something that was never scheduled does nothing and leaves the file
            // alone.
            if (!idDictionary.Remove((type, identifier), out var id)) return;
            notificationDictionary.Remove(id);
            service.Cancel(id);
            Save();
        }

        public void CancelAllNotifications(bool clearData)
        {
            // Without clearData the service forgets its reminders, but the dictionaries and the
            // file keep them.
            service.CancelAll();
            if (!clearData) return;
            idDictionary.Clear();
            notificationDictionary.Clear();
            Save();
        }

        private void Schedule(AndroidNotificationRecord record)
        {
            var id = service.Schedule(Channel, record);
            idDictionary[(record.type, record.identifier)] = id;
            notificationDictionary[id] = record;
        }

        /// <summary>
        /// A full disk must not stop a construction or a journey, which asks for its reminder when it begins.
        /// </summary>
        private void Save()
        {
            try
            {
                SafeFile.Write(filePath, JsonSerializer.Serialize(notificationDictionary, Form));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The reminder stays scheduled for this run; only the file lags behind until a
                // later Save succeeds.
                Log.Warning($"The scheduled notifications can't be saved: {e.Message}");
            }
        }

        /// <summary>Null if there is nothing to take over.</summary>
        private List<AndroidNotificationRecord>? Load()
        {
            if (!File.Exists(filePath))
            {
                QVSDebug.LogWarning("Save file not found.");
                return null;
            }
            try
            {
                var text = File.ReadAllText(filePath);
                // A blank file and the JSON text "null" both count as nothing stored.
                return string.IsNullOrWhiteSpace(text)
                    ? null
                    : JsonSerializer.Deserialize<Dictionary<int, AndroidNotificationRecord>>(text, Form)
                        ?.Values.ToList();
            }
            catch (Exception e) when (e is JsonException or IOException)
            {
                Log.Warning($"The scheduled notifications can't be read and are dropped: {e.Message}", e);
                // Without the file the next start begins afresh instead of failing on the same
                // content.
                File.Delete(filePath);
                return null;
            }
        }

        /// <summary>
        /// Accepts both 2 and "upgraderoom" for UpgradeRoom but writes only the number, so renaming
        /// a member doesn't affect the files written here.
        /// </summary>
        private sealed class TypeByNameOrNumber : System.Text.Json.Serialization.JsonConverter<NotificationType>
        {
            public override NotificationType Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
            {
                if (reader.TokenType == JsonTokenType.Number) return (NotificationType)reader.GetInt32();
                return Enum.TryParse<NotificationType>(reader.GetString(), ignoreCase: true, out var named)
                    ? named
                    : throw new JsonException("This kind of notification is unknown.");
            }

            public override void Write(Utf8JsonWriter writer, NotificationType value, JsonSerializerOptions options) =>
                writer.WriteNumberValue((int)value);
        }
    }
}
