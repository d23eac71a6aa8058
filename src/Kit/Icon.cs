namespace UiKit;

/// <summary>
/// The shared icons. Each file is <c>assets/art/icons/</c> plus the kebab-case name. Features with many icons of their own load them
/// by file name with <see cref="IconArt"/>.
/// </summary>
public enum Icon
{
    // Rewards and prizes.
    Coin, Heart, Star, Gem, Gift, Parcel, CoinSack, Pig, Crown, Trophy, Medal, GoldMedal, SilverMedal,
    CopperMedal, Rosette,

    // Keys, tools and boosters.
    Key, Lock, OpenLock, Hammer, Wand, Hourglass, Magnet, Bomb, Blast,

    // Slot elements.
    Rainbow, Ice, Snowflake, Rope, Wood, Window, Chain, Paints, RedQuestion, Warning, LightBulb,

    // Settings.
    Gear, Speaker, MutedSpeaker, Note, Vibration, Bell, MutedBell, Globe, WhiteQuestion, LockWithKey,
    Scroll, TurningArrows, FloppyDisk,

    // Messages.
    Letter, Loudspeaker, Magnifier, Pencil, Bin, Tray, Link,

    // Pages and people.
    House, Cart, PlayingCard, Handshake, Book, Sparkles, Hug, SpeechBubble, LoveLetter,

    // Events.
    Ticket, Rocket, RaceCar, ChequeredFlag, FerrisWheel, Calendar, Clipboard, Map, Island, Pickaxe,
    Volcano, FishingRod, Balloon, Cupcake, Seedling, JigsawPiece, Dice, SlotMachine, Target, Swords,

    // Offers and moments.
    Shield, Flame, Lightning, TopHat, ShiningStar, PriceTag, Forbidden, Television, AlarmClock,
    Stopwatch, PartyPopper, ConfettiBall, Fireworks, Applause, ThumbUp, BrokenHeart, CryingFace, Sleep,
    PointingFinger, Plug,

    // Avatars.
    Fox, Panda, Tiger, Frog, Rabbit, Koala, Cat, Dog, Bear, Lion, Owl, Penguin, Monkey, Raccoon,
    Unicorn,
}
