namespace Quenmarsh.Collection;

/// <summary>The landscape of a set: one skyline, one kind of tree and one kind of plant in front.</summary>
public enum Land { Jungle, Forest, Desert, Savanna, Sea, Reef, Snow, Cave, Beach, Moon }

/// <summary>The light of a picture. On a card the stars choose it, in this order; gold cards are gilded.</summary>
public enum Hour { Morning, Noon, Sunset, Twilight, Night, Gilded }
