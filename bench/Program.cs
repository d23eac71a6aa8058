using Bench;

// How the busiest page, the start and a save stand against bare loops. With a word it is one of the programs compared.
switch (args)
{
    case [StartRace.Bare]:
        BareWindow.ShowOnce();
        break;
    case [StartRace.Game, var folder]:
        StartRace.PlayUntilFirstTap(folder);
        break;
    default:
        Report.Print("", "ours", "bare", "ratio", "target");
        FrameRace.Run();
        StartRace.Run();
        SaveRace.Run();
        break;
}
