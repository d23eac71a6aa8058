namespace Quenmarsh.Collection;

public enum SeasonScenery { Mountains, Beach, Woods, Moon }

/// <summary>The card landscape and time of day that match a season's scenery.</summary>
public static class SeasonSceneryExtensions
{
    extension(SeasonScenery scenery)
    {
        public Land Land => scenery switch
        {
            SeasonScenery.Beach => Land.Beach,
            SeasonScenery.Moon => Land.Moon,
            _ => Land.Forest,
        };

        public Hour Hour => scenery switch
        {
            SeasonScenery.Moon => Hour.Night,
            SeasonScenery.Woods => Hour.Morning,
            _ => Hour.Noon,
        };
    }
}
