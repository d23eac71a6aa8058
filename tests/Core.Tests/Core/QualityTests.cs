/*
 * Checks how a device is graded, by measured frame times in a running game through
 * QualityController and by plain hardware figures through DevicePerformanceEvaluator.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Utility;

namespace Game.Tests.Core;

public sealed class QualityTests
{
    /// <summary>
    /// Memory and frame time both count: with 2800 MB, 25 frames a second end at LOW and about 17
    /// at VERYLOW. Only MEDIUM keeps 60 pictures a second and vibration.
    /// </summary>
    [Theory]
    [InlineData(3800, 0.06f, QualityController.QualityTypes.MEDIUM, 60, true)]
    [InlineData(2800, 0.04f, QualityController.QualityTypes.LOW, 30, false)]
    [InlineData(2800, 0.06f, QualityController.QualityTypes.VERYLOW, 30, false)]
    public void Weak_devices_get_a_lower_frame_rate(int megabytes, float frame, QualityController.QualityTypes expected, int fps, bool vibrates)
    {
        var host = new HeadlessHost { Machine = DeviceFacts.OfThisMachine() with { MemoryMegabytes = megabytes } };
        using var game = Stage.PlayLevel(host);
        for (var time = 0f; time < 36; time += frame)
            game.Runtime.Frame(frame);

        Check();
        game.Restart();
        game.Frame();
        // A single frame after the restart is too little to measure anew, so the grade must have
        // been stored.
        Check();

        void Check() => Assert.Equal(
            (expected, fps, vibrates),
            (QualityController.Instance!.ActiveQuality, Screen.PicturesPerSecond, VibrationController.IsVibrationActive));
    }

    [Theory]
    [InlineData(8192, 8, 2800, 6144, 1440, 4)]
    [InlineData(4096, 4, 1800, 2048, 1080, 2)]
    [InlineData(1024, 2, 0, 0, 700, 0)]
    public void Devices_are_rated_by_their_hardware(int memory, int cores, int megahertz, int graphics, int width, int expected)
    {
        // Facts not listed here remain those of the machine that runs the test, so the rating must
        // not depend on them.
        var device = DeviceFacts.OfThisMachine() with
        {
            MemoryMegabytes = memory,
            ProcessorCount = cores,
            ProcessorMegahertz = megahertz,
            GraphicsMegabytes = graphics,
        };
        Assert.Equal(expected, DevicePerformanceEvaluator.EvaluateDevice(device, width));
    }
}
