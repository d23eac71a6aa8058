namespace Quenmarsh.SaveLoadManager;

partial class DataManager
{
    void Write<T>(T data, string fileName, Action<T>? validate, Action<T>? prepareExisting, bool recovering) where T : class
    {
        var snapshot = Freeze(data, validate, "Cannot save a null root.");
        Write(snapshot, fileName, validate, prepareExisting, recovering);
        Remember(snapshot, validate, prepareExisting, fileName);
    }

    /// <summary>
    /// The verified write behind every save. The snapshot was read from the very bytes that are written, so that comparing the file with
    /// them proves that it can be loaded.
    /// </summary>
    /// <param name="recovering">Writes also over a save that can't be read.</param>
    /// <param name="beforePromotion">Called when everything is ready to take the place of the old save.</param>
    void Write<T>(
        Snapshot<T> snapshot,
        string fileName,
        Action<T>? validate,
        Action<T>? prepareExisting,
        bool recovering,
        Action? beforePromotion = null) where T : class
    {
        Enter(SaveStage.Validate);
        validate?.Invoke(snapshot.Record);
        var file = FileOf(fileName);
        if (Exists(file.Reset))
            throw new InvalidDataException("A pending reset must finish before saving.");

        prepareExisting ??= validate;
        var isRemembered = verifiedSources.Fit(prepareExisting);
        if (!isRemembered)
            verifiedSources.Clear();

        var replaced = PreservePrevious(file, validate, prepareExisting, recovering, isRemembered);

        // What an interrupted write left would be older than the save from now on, yet be found before the previous one.
        if (recovering && Exists(file.Temporary))
            files.Delete(file.Temporary);

        var temporary = recovering ? file.Repair : file.Temporary;
        Enter(SaveStage.Write);
        if (earlyBackup?.TryTake(temporary) != true)
            WriteBytes(temporary, snapshot.Bytes, earlyBackup);

        VerifyFrozenBytes(temporary, snapshot.Bytes, SaveStage.TempReadback);
        beforePromotion?.Invoke();
        Promote(temporary, file.Main, validate, replaced is null ? null : () => WritePrevious(replaced, file));
        verifiedSources.Forget(file.Main);
    }

    /// <summary>
    /// Makes sure that what is valid now will be the previous companion, and refuses to go on when there is a save but none valid.
    /// </summary>
    /// <returns>The content of the main file if that is valid; then the promotion keeps the file itself, which spares a copy.</returns>
    byte[]? PreservePrevious<T>(SaveFile file, Action<T>? validate, Action<T>? prepareExisting, bool recovering, bool isRemembered) where T : class
    {
        if (!file.Candidates.Any(Exists))
            return null;

        if (isRemembered && ReadVerifiedSource(file.Main, validate) is { } known)
            return known;

        try
        {
            var existing = LoadCandidates(file.Candidates, prepareExisting, file);
            if (existing.Path == file.Main)
                return existing.Bytes;
            if (existing.Path != file.Previous)
                WritePrevious(existing.Bytes, file);
        }
        catch (Exception error) when (error is FileNotFoundException || (recovering && error is InvalidDataException))
        {
            // No valid save is there that would have to be kept.
        }

        return null;
    }

    void WritePrevious(byte[] bytes, SaveFile file)
    {
        // After an interrupted promotion it may be the main file under a second name.
        files.Delete(file.Previous);
        WriteVerifiedBytes(bytes, file.Previous, SaveStage.PreservePrevious);
    }

    byte[] Serialize(object data)
    {
        Enter(SaveStage.Serialize);
        return format.Write(data);
    }

    static bool Passes<T>(T record, Action<T>? prepare)
    {
        try
        {
            prepare?.Invoke(record);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <param name="early">Begins while this file is being flushed.</param>
    void WriteBytes(string path, byte[] bytes, EarlyWrite? early = null) => files.WriteWhole(path, bytes, beforeFlush: () =>
    {
        Enter(SaveStage.Flush);
        early?.Begin();
    });

    void WriteVerifiedBytes(byte[] bytes, string path, SaveStage stage)
    {
        Enter(stage);
        WriteBytes(path, bytes);
        VerifyFrozenBytes(path, bytes, stage);
    }

    void CopyAndVerify<T>(string source, string destination, Action<T>? prepare, SaveStage copy, SaveStage? readback = null) where T : class
    {
        Enter(copy);
        WriteBytes(destination, ReadBytes(source));
        Read(destination, prepare, readback ?? copy);
    }

    /// <summary>Puts a verified file in the place of the save.</summary>
    /// <param name="copyPrevious">
    /// Given if the file that is replaced shall stay behind as the previous companion. Called where the system can't do that in one step.
    /// </param>
    void Promote<T>(string source, string destination, Action<T>? prepare, Action? copyPrevious = null) where T : class
    {
        if (!Exists(destination))
        {
            Enter(SaveStage.Move);
            files.Move(source, destination);
            return;
        }

        Enter(SaveStage.Replace);
        try
        {
            files.Replace(source, destination, copyPrevious is null ? null : new SaveFile(destination).Previous);
        }
        catch (Exception error) when (error is IOException or NotSupportedException)
        {
            // The source stays until the copy was read back, so there is a whole save at every moment.
            Note(report => report.ReplaceFallback = true);
            copyPrevious?.Invoke();
            CopyAndVerify(source, destination, prepare, SaveStage.FallbackCopy, SaveStage.MainReadback);
            TryDelete(source);
        }
    }

    /// <summary>A copy that stays behind does no harm.</summary>
    void TryDelete(string path)
    {
        try
        {
            files.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }
}
