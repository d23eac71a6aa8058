namespace Quenmarsh.Collection;

partial class CollectionPackOpeningCanvas
{
    void OnPackResultsReceived(List<CardDropResult> results) => Log.Info($"{Object.Name} got {results.Count} cards");

    void ReleaseCards() => Log.Info($"{Object.Name} closed");

    void PlayStep1StartAnimation(CollectionPackData pack, bool isNextPack) => Tweens.Later(this, 0.25f, CompleteSteps);
}
