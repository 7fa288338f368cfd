def make_all(folder):
    pass
