namespace Quenmarsh.SaveLoadManager;

/// <summary>Archives: plain bytes that are written once and never again.</summary>
partial class DataManager
{
    /// <summary>The first copy of the archive that passes the check.</summary>
    public byte[] LoadBytes(string fileName, Action<byte[]>? validate = null)
    {
        lock (fileLock)
        {
            var failures = new List<Exception>();
            foreach (var path in FileOf(fileName).Candidates.Where(Exists))
            {
                try
                {
                    return ReadBytes(path, validate);
                }
                catch (Exception error)
                {
                    failures.Add(error);
                }
            }

            throw failures.Count == 0
                ? new FileNotFoundException("No archive candidates exist.")
                : new InvalidDataException("No valid archive candidate; originals were retained.", new AggregateException(failures));
        }
    }

    /// <summary>Writes an archive. One that exists is only checked, even when these are other bytes.</summary>
    public void PreserveBytes(byte[] bytes, string fileName, Action<byte[]>? validate = null)
    {
        lock (fileLock)
        {
            validate?.Invoke(bytes);
            var file = FileOf(fileName);
            if (FileExists(fileName) && IsPreserved(fileName, file, validate))
                return;

            WriteBytes(file.Temporary, bytes);
            ReadBytes(file.Temporary, validate);
            files.Move(file.Temporary, file.Main);
            ReadBytes(file.Main, validate);
        }
    }

    /// <summary>Verifies an existing archive. False if there is only an interrupted first write.</summary>
    bool IsPreserved(string fileName, SaveFile file, Action<byte[]>? validate)
    {
        try
        {
            LoadBytes(fileName, validate);
            return true;
        }
        catch (InvalidDataException error) when (!Exists(file.Main) && !Exists(file.Previous) && !IsStorageReadFailure(error))
        {
            return false;
        }
    }

    byte[] ReadBytes(string path, Action<byte[]>? validate)
    {
        var bytes = ReadBytes(path);
        validate?.Invoke(bytes);
        return bytes;
    }
}
