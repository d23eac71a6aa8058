using Quenmarsh.SaveLoadManager;

namespace Game.Tests.Save;

/// <summary>A disk that waits for no device, so a test can afford thousands of files.</summary>
abstract class FastFiles : SaveFileOperations
{
    public override void Move(string source, string destination) => File.Move(source, destination);

    public override void Replace(string source, string destination) => File.Replace(source, destination, null);

    public override void Flush(Stream stream) => stream.Flush();
}
