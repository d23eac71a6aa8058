// One game per process: the tests of an assembly run in turn.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
