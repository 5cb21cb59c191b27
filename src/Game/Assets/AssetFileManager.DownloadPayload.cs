using Quorvane.Engine;

namespace Quorvane.Game;

public partial class AssetFileManager
{
    /// <summary>The files of one download, and its progress.</summary>
    public sealed partial class DownloadPayload(Stack<QVFile> files, DownloadAssetsCompletionHandler? handler,
        int downloadSeed)
    {
        private readonly Dictionary<int, int> failures = [];

        /// <summary>The tasks that download in parallel, each one file after another.</summary>
        internal List<GameTask?> Rows { get; } = [];

        /// <summary>The host that the next file is requested from: another one after a failure.</summary>
        public string CurrentDownloadUrl { get; set; } = Configuration.AssetDownloadUrl;

        /// <summary>The files that were given up on.</summary>
        public int DownloadFails => failures.Values.Count(static times => times >= MAX_ALLOWED_FAILED_DOWNLOADS);

        /// <summary>Takes the next file off the stack; null when all have been taken.</summary>
        public QVFile? DownloadNext() => files.TryPop(out var file) ? file : null;

        /// <summary>Starts no more downloads. Those under way still finish.</summary>
        public void Stop() => files.Clear();

        /// <summary>
        /// Also ends the downloads under way: later requests for the same files would wait for a dead connection.
        /// </summary>
        public void Abandon()
        {
            Stop();
            Rows.ForEach(static row => row?.Stop());
        }

        public int RetryCount(QVFile file) => failures.GetValueOrDefault(file.Id);

        /// <summary>Puts a file that failed back, as long as it may be tried again.</summary>
        internal int RetryFile(QVFile file)
        {
            var times = RetryCount(file) + 1;
            failures[file.Id] = times;
            if (times < MAX_ALLOWED_FAILED_DOWNLOADS) files.Push(file);
            return times;
        }

        internal void GiveUp(QVFile file, string error)
        {
            failures[file.Id] = MAX_ALLOWED_FAILED_DOWNLOADS;
            handler?.Invoke(url: "", fileProgress: 100, file.Id, success: false, downloadSeed, failAction: null, error);
        }

        internal void ReportProgress(string url, int progress, QVFile file, bool success) =>
            handler?.Invoke(url, progress, file.Id, success, downloadSeed, failAction: null, errorMessage: "");
    }
}
