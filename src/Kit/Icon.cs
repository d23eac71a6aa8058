namespace UiKit;

/// <summary>
/// The shared icons. Each file is <c>assets/art/icons/</c> plus the kebab-case name. Features with many icons of their own load them
/// by file name with <see cref="IconArt"/>.
/// </summary>
public enum Icon
{
    // Rewards and prizes.
    Coin, Heart, Star, Gem, Gift, CoinSack, Pig, Crown, Trophy, Medal, SilverMedal, CopperMedal,

    // Keys, tools and boosters.
    Key, Lock, OpenLock, Hammer, Wand, Hourglass, Bomb, Blast, Rainbow, Snowflake,

    // Settings and messages.
    Gear, Speaker, Note, Vibration, Bell, Globe, WhiteQuestion, TurningArrows, FloppyDisk, Warning, Magnifier, Pencil,

    // Pages.
    House, Cart, PlayingCard, Sparkles,

    // Events.
    Ticket, Rocket, RaceCar, ChequeredFlag, FerrisWheel, Calendar, Clipboard, Map, Island, Pickaxe, Volcano,
    Balloon, Seedling, Target,

    // Offers and moments.
    Shield, Flame, Lightning, TopHat, ShiningStar, PriceTag, Forbidden, Television, AlarmClock, Stopwatch,
    BrokenHeart, Sleep, PointingFinger, Plug,

    // Avatars.
    Fox, Panda, Lion, Owl,
}
